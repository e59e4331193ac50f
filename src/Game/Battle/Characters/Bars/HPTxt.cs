namespace Lanternwood.Game;

/// <summary>A number or word that pops up over a fighter, stands a moment and fades.</summary>
public sealed class HPTxt : Component {
    private const float FadeIn = 0.17f;
    private const float ScaleBack = 0.08f;
    private const float StrongShake = 0.76f;
    private const float SkillShake = 0.6f;
    /// <summary>Units from the room's middle where a number changes sides.</summary>
    private const float NearEdge = 10.5f;
    /// <summary>Units from the middle of the hero's bar that he and it take.</summary>
    private const float HeroBeside = 1.5f, HeroAbove = 1.3f, HeroBelow = 3.7f;
    private const int MostLinesAside = 5;
    /// <summary>In the bar's units. Words are made smaller where they would be wider.</summary>
    private const float CharacterWidth = 12, LeastWidth = 48, MostWidth = 88, LineHeight = 22;

    private static readonly Color strong = Of(187, 38, 25), green = Of(0, 255, 0), miss = Of(255, 235, 4);
    private static readonly Color darkEdge = new(0.29f, 0.165f, 0.07f), lightEdge = new(1, 0.93f, 0.66f);
    private static readonly List<HpTextArea> sides = [];
    private static readonly List<HPTxt> shown = [];

    [Authored] public Image cirtImg = null!;
    [Authored] public Text txt = null!;
    [Authored] public Group canvasGroup = null!;

    private readonly WeakReference<HpControl?> lastHpControl = new(null);
    private readonly Action step, end;
    private HpTextArea? textArea;
    private CameraAdjust? cameraAdjust;
    private DamageType look;
    private Phase phase;
    private float clock, scale, peak, overshoot, wait, fadeOut;
    /// <summary>Units from the room's middle up to which the number is not cut off.</summary>
    private float reach;
    private bool isBesideHero;

    private enum Phase { Grow, Settle, Stay, Fade, Done }

    public HPTxt() => (step, end) = (Step, End);

    private float Width => Math.Clamp(txt.Value.Length * CharacterWidth, LeastWidth, MostWidth) * peak;
    /// <summary>The places around a bar hold numbers of three digits side by side.</summary>
    private bool FitsPlace => txt.Value.Length <= 4 && !isBesideHero;
    private bool IsStrong => look.effect is DamageEffect.Crit or DamageEffect.HeadShot or DamageEffect.Kill;

    public void SetLastHpControl(HpControl hpControl) {
        lastHpControl.SetTarget(hpControl);
        textArea = null;
    }

    public void ShowHPTxt(DamageType damageType, int num) {
        look = damageType;
        Write(num);
        var offset = lastHpControl.TryGetTarget(out var bar) && bar.Alive() ? TakePlace(bar) : Vector2.Zero;
        Node.LocalPosition += new Vector3(offset, 0);
        phase = Phase.Grow;
        clock = 0;
        peak = IsStrong || look.type == DamageKind.Skill ? 1.35f : 0.9f;
        StepAside();
        overshoot = IsStrong ? 0.4f : 0.3f;
        wait = IsStrong || look.type == DamageKind.Heal ? 0.3f : 0.15f;
        fadeOut = IsStrong ? 0.4f : 0.15f;
        scale = 0;
        Node.LocalScale = Vector3.Zero;
        canvasGroup.Alpha = 0;
        Tween.Timer(Node, FadeIn + ScaleBack + wait + fadeOut).OnUpdate(step).OnKill(end);
    }

    private void Write(int num) {
        bool isCrit = look.effect == DamageEffect.Crit;
        cirtImg.Node.Active = isCrit;
        (txt.Value, txt.Color) = look switch {
            { effect: DamageEffect.Kill } => ("ui_headSlash".ToText(), strong),
            { effect: DamageEffect.HeadShot } => ("ui_headShot".ToText(), strong),
            { type: DamageKind.Miss } => ("ui_miss".ToText(), miss),
            { type: DamageKind.Protected } => ("ui_protect".ToText(), green),
            { type: DamageKind.Heal } => ($"+{num}", green),
            _ => ($"-{num}", look.type switch {
                DamageKind.Poison => Of(239, 85, 253),
                DamageKind.Fire => Of(228, 68, 8),
                DamageKind.Thunder => Of(249, 230, 95),
                DamageKind.Ice => Of(65, 215, 254),
                _ when isCrit => strong,
                DamageKind.Skill => Of(238, 255, 93),
                _ => Color.White,
            }),
        };
        cirtImg.Color = txt.Color;
        txt.OutlineColor = txt.Color == strong ? lightEdge : darkEdge;
        bool isLoss = txt.Color == Color.White;
        if (isLoss && lastHpControl.TryGetTarget(out var bar) && bar.lossEdge is { } edge) txt.OutlineColor = edge;
    }

    /// <summary>The middle if it is free, else any free place around it, else somewhere beside them all.</summary>
    private Vector2 TakePlace(HpControl bar) {
        var free = bar.availableHpTextAreas;
        bool onlySides = bar.isInCritShow > 0;
        sides.Clear();
        foreach (var area in free) {
            if (!onlySides || area.x != 0) sides.Add(area);
        }
        if (sides.Count == 0) {
            float x = Rng.Looks.Range(20, 50);
            return new(Rng.Looks.Chance(0.5f) ? x : -x, Rng.Looks.Range(-5, 30));
        }
        textArea = (onlySides ? null : sides.Find(static a => a is { x: 0, y: 0 })) ?? sides[Rng.Looks.Below(0, sides.Count)];
        free.Remove(textArea);
        var offset = textArea.GetOffset();
        if (onlySides) offset.X += textArea.x < 0 ? -15 : 15;
        return offset;
    }

    /// <summary>Stays within the screen, and moves up, line by line, out of the numbers of other fighters, a long one out of all.</summary>
    private void StepAside() {
        if (MathF.Abs(Node.Position.X) > NearEdge && Node.Position.X * Node.LocalPosition.X > 0) Node.LocalPosition *= new Vector3(-1, 1, 1);
        reach = MathF.Max(HpControl.ScreenEdge - Width * (Node.Parent?.Scale.Y ?? 0) / 2, 0);
        StayOnScreen();
        isBesideHero = LeaveHeroFree();
        for (int i = 0; i < MostLinesAside && CoversAnother(); i++) Node.LocalPosition += new Vector3(0, LineHeight * peak + 1, 0);
        shown.Add(this);
    }

    /// <summary>Also while it moves along with its fighter.</summary>
    internal void StayOnScreen() {
        if (MathF.Abs(Node.Position.X) > reach) Node.Position = Node.Position with { X = Math.Clamp(Node.Position.X, -reach, reach) };
    }

    /// <summary>Another fighter's number that would cover the hero or his health goes to his side.</summary>
    private bool LeaveHeroFree() {
        if (GameManager.instance?.player is not { hpController: { } his } || Node.Parent is not { } parent || parent == his.hpGOParent) return false;
        var middle = his.Node.Position;
        var apart = Node.Position - middle;
        float height = Vector3.Dot(apart, parent.Up), margin = LineHeight * peak * parent.Scale.Y / 2;
        float beside = HeroBeside + Width * parent.Scale.Y / 2;
        if (MathF.Abs(apart.X) >= beside || height > HeroAbove + margin || height < -HeroBelow - margin) return false;
        float x = middle.X + MathF.CopySign(beside, apart.X);
        if (MathF.Abs(x) > reach) x = middle.X - MathF.CopySign(beside, apart.X);
        Node.Position = Node.Position with { X = x };
        return true;
    }

    private bool CoversAnother() {
        foreach (var other in shown) {
            if (other.Node.Parent is not { } theirs || (theirs == Node.Parent && FitsPlace)) continue;
            var apart = other.Node.Position - Node.Position;
            var reach = new Vector2(Width + other.Width, LineHeight * (peak + other.peak)) * theirs.Scale.Y / 2;
            if (MathF.Abs(apart.X) < reach.X && MathF.Abs(Vector3.Dot(apart, theirs.Up)) < reach.Y) return true;
        }
        return false;
    }

    private void Step() {
        float passed = ExTools.GetUnScaledDeltaTime();
        clock += passed;
        switch (phase) {
            case Phase.Grow when clock < FadeIn:
                scale += (peak + overshoot) / FadeIn * passed;
                canvasGroup.Alpha += passed / FadeIn;
                break;
            case Phase.Grow:
                scale = peak + overshoot;
                canvasGroup.Alpha = 1;
                Shake();
                Next();
                break;
            case Phase.Settle when clock < ScaleBack: scale -= overshoot / ScaleBack * passed; break;
            case Phase.Settle:
                scale = peak;
                Next();
                break;
            case Phase.Stay when clock > wait: Next(); break;
            case Phase.Fade when clock < fadeOut:
                scale -= 0.25f * peak / fadeOut * passed;
                canvasGroup.Alpha -= passed / fadeOut;
                break;
            case Phase.Fade:
                Next();
                Tweens.Kill(Node);
                return;
        }
        Node.LocalScale = new(scale);
    }

    private void Next() {
        phase++;
        clock = 0;
    }

    /// <summary>Heavy hits shake the camera, but not the ticks of an element.</summary>
    private void Shake() {
        bool isTick = look is { effect: DamageEffect.Crit, type: >= DamageKind.Poison and <= DamageKind.Ice, extra: true };
        if (isTick || (!IsStrong && look.type != DamageKind.Skill)) return;
        if (IsStrong) SDKManager.ShakeDevice(look.effect == DamageEffect.Crit ? ShakeDeviceMode.VeryShort : ShakeDeviceMode.Short);
        if (!cameraAdjust.Alive()) cameraAdjust = Node.FirstInScene<CameraAdjust>();
        cameraAdjust?.Shake(IsStrong ? StrongShake : SkillShake);
    }

    private void End() {
        shown.Remove(this);
        if (textArea is not null && lastHpControl.TryGetTarget(out var bar) && bar.Alive()) bar.availableHpTextAreas.Add(textArea);
        textArea = null;
        if (!Node.Gone) ObjectPool.GetInstance().RecycleObj(Node);
    }

    protected override void OnDestroyed() => shown.Remove(this);

    private static Color Of(int r, int g, int b) => new(r / 255f, g / 255f, b / 255f);
}
