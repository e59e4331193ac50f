namespace Lanternwood.Game;

/// <summary>The bar above a fighter, and the numbers that fly from it.</summary>
public sealed class HpControl : Component, ISteady {
    private const int MostTexts = 6;
    private const float IconAbove = 150;
    private const float IconLow = 30;
    private const float IconHigh = 45;
    private const float JoltTime = 0.3f, JoltsPerSecond = 14;
    /// <summary>Units from the room's middle to the side of the screen.</summary>
    internal const float ScreenEdge = 11.6f;

    [Authored] public Node? hpBarGO;
    /// <summary>Health, and what follows it down slowly.</summary>
    [Authored] public Image proImg = null!, proImgBg = null!;
    /// <summary>The shield over the health, and what of it exceeds full health.</summary>
    [Authored] public Image? proShield, proShield_Level_2;
    [Authored] public Text? curHpTxt;
    public int curHP, curShieldValue, maxShieldValue, maxHP;
    /// <summary>Where the numbers are.</summary>
    [Authored] public Node? hpGOParent;
    /// <summary>The mark of an enemy that Alice can leap at.</summary>
    [Authored] public Image? jumpIcom;
    /// <summary>The shield has just come to nothing. Runs once.</summary>
    public Action? onShieldBroken;
    /// <summary>Above 0 the middle stays free.</summary>
    [Authored] public int isInCritShow;
    [Authored] public Node? chantGo, rageGO;
    [Authored] public Image? chant, rageValue;
    [Authored] public Picture? inRageImg, normalImg;

    /// <summary>How far the bar shakes when health is lost.</summary>
    [Authored] public float jolt;
    /// <summary>The edge of the numbers of lost health, where it is not the usual brown.</summary>
    [Authored] public Color? lossEdge;

    public List<HpTextArea> availableHpTextAreas = [new(0, 0), new(-1, 0), new(1, 0), new(0, 1), new(-1, 1), new(1, 1)];

    private Node rect = null!;
    private bool isInit, isMovedIn;
    private float joltLeft;

    protected override void OnCreated() => rect = Node.GetBelow<Canvas>(inactive: true)?.Node ?? Node;

    protected override void OnFrame() {
        if (proImgBg.Amount > proImg.Amount) proImgBg.Amount = MathF.Max(proImgBg.Amount - Time.Delta, proImg.Amount);
        if (joltLeft > 0) Jolt();
    }

    private void Jolt() {
        joltLeft = MathF.Max(joltLeft - Time.Delta, 0);
        float x = jolt * joltLeft / JoltTime * MathF.Sin(joltLeft * JoltsPerSecond * MathF.Tau);
        hpBarGO?.LocalPosition = hpBarGO.LocalPosition with { X = x };
    }

    protected override void OnLate() {
        FaceCamera();
        if (!hpGOParent.Alive()) return;
        foreach (var number in hpGOParent.Children) {
            if (number.Active) number.Get<HPTxt>()!.StayOnScreen();
        }
    }

    /// <summary>Over a fighter at the side of the room the bar also moves in from the edge of the screen.</summary>
    private void FaceCamera() {
        if (Camera.Main is { } camera) rect.Rotation = camera.Node.Rotation;
        if (Node.Parent is not { } head || hpBarGO is not { Rect: { } bar }) return;
        float x = head.Position.X, reach = ScreenEdge - bar.Size.X * hpBarGO.Scale.X / 2;
        bool isOutside = MathF.Abs(x) > reach && MathF.Abs(x) < ScreenEdge;
        // Its depth too, which a turn of the fighter has changed.
        if (isOutside || isMovedIn) Node.Position = Node.Position with { X = isOutside ? MathF.CopySign(reach, x) : x, Z = head.Position.Z };
        isMovedIn = isOutside;
    }

    public void UpdateHealthBar(int curValue, int curShieldValue, int maxValue) {
        if (!isInit) {
            isInit = true;
            curHP = maxValue;
            this.curShieldValue = 0;
        }
        proImg.Amount = maxValue > 0 ? (float)curValue / maxValue : 0;
        if (curHP < curValue) proImgBg.Amount = proImg.Amount;
        if (jolt > 0 && curValue < curHP) joltLeft = JoltTime;
        curHP = Math.Min(curValue, maxValue);
        maxHP = maxValue;
        UpdateShieldValue(curShieldValue);
        curHpTxt?.Value = curHP.ToString();
    }

    public void UpdateShieldValue(int curShieldValue) {
        if (proShield is null) return;
        int over = curShieldValue + curHP - maxHP;
        Show(proShield, curShieldValue > 0, curShieldValue + curHP);
        if (proShield_Level_2 is not null) Show(proShield_Level_2, curShieldValue > 0 && over > 0, over);

        void Show(Image layer, bool isShown, int value) {
            layer.Node.Active = isShown;
            if (isShown) layer.Amount = (float)value / maxHP;
        }
    }

    /// <summary>Health and shield together never exceed twice the full health.</summary>
    public void ChangeShieldValue(int addValue) {
        int value = Math.Min(Math.Max(curShieldValue + addValue, 0), 2 * maxHP - curHP);
        if (value <= 0 && curShieldValue > 0) BreakShield();
        if (curShieldValue < value) maxShieldValue = value;
        curShieldValue = value;
        UpdateShieldValue(value);
    }

    /// <summary>Runs <see cref="onShieldBroken"/>, once.</summary>
    public void BreakShield() {
        var broken = onShieldBroken;
        onShieldBroken = null;
        broken?.Invoke();
    }

    public void ShowHPTxt(DamageType damageType, int num) {
        if ((num == 0 && damageType.type is not (DamageKind.Miss or DamageKind.Protected)) || !hpGOParent.Alive()) return;
        Node? oldest = null;
        int shown = 0;
        foreach (var text in hpGOParent.Children) {
            if (!text.Active) continue;
            oldest ??= text;
            shown++;
        }
        if (shown >= MostTexts) Tweens.Kill(oldest!);
        // The fighter may have turned in this frame.
        FaceCamera();
        if (ObjectPool.GetInstance().GetObj("HPTxt", new(0, 5, 0), Quaternion.Identity, hpGOParent) is not { } made) return;
        made.SiblingIndex = hpGOParent.Children.Count - 1;
        var number = made.Get<HPTxt>()!;
        number.SetLastHpControl(this);
        number.ShowHPTxt(damageType, num);
    }

    public void ClearNumbers() {
        if (!hpGOParent.Alive()) return;
        for (int i = hpGOParent.Children.Count - 1; i >= 0; i--) Tweens.Kill(hpGOParent.Children[i]);
    }

    public void SetHPBarEnable(bool isEnable) => hpBarGO?.Active = isEnable;

    public void ShowCanJumpAni(bool isShow) {
        if (jumpIcom is not { Node: var icon }) return;
        if (!isShow) {
            Tweens.Kill(this);
            icon.Active = false;
        }
        else if (!icon.Active) {
            icon.Active = true;
            icon.LocalPosition = new(0, IconAbove, 0);
            Tween.LocalPosition(icon, Axis.Y, IconLow, 0.1f).For(this).OnComplete(() => Tween.Sequence(this)
                .Append(Tween.LocalPosition(icon, Axis.Y, IconHigh, 0.2f)).Append(Tween.LocalPosition(icon, Axis.Y, IconLow, 0.1f)).Repeat());
        }
    }

    public void SetChant(bool enable) => chantGo?.Active = enable;
    public void UpdateChantValue(float value) => chant?.Amount = value;
    public void OpenRage() => rageGO?.Active = true;
    public void UpdateRageValue(float value) => rageValue?.Amount = value;
    public void SetInRange(bool isInRage) => rageValue?.Picture = isInRage ? inRageImg : normalImg;

    protected override void OnDestroyed() => Tweens.Kill(this);
}
