namespace Lanternwood.Game;

/// <summary>A reel of three icons that spins for a while and stops on a result.</summary>
public sealed class SkillChooseRollMove : Component {
    /// <summary>The result's icon is caught when it passes this height, and springs back.</summary>
    private const float CatchHeight = -20;
    private const float SettleTime = 0.3f;

    /// <summary>The result is shown by the second one.</summary>
    [Authored] public List<Image> sprites = [];
    [Authored] public int imageSizeHight = 204;
    [Authored] public Text? skillNameText;
    [Authored] public Button? desBtn;
    /// <summary>Units a second.</summary>
    public float speed = 4000;
    public Skill_Type finalSkill_Type;
    /// <summary>The talent's icon to stop on; none for a skill.</summary>
    public Picture? item;
    /// <summary>It spins; it may stop; it has stopped.</summary>
    public bool isMove, isBack, isFinish;

    protected override void OnCreated() => desBtn?.Interactable = false;

    public void MoveTalentItem(float moveTime, Picture? icon) => Roll(moveTime, icon);

    public void MoveItem(float moveTime, Skill_Type skill_Type) {
        finalSkill_Type = skill_Type;
        Roll(moveTime, talentIcon: null);
    }

    private void Roll(float moveTime, Picture? talentIcon) {
        item = talentIcon;
        isMove = true;
        isBack = false;
        isFinish = false;
        Tweens.Kill(this);
        Tween.Timer(this, moveTime).Unscaled().OnComplete(() => isBack = true);
    }

    protected override void OnFrame() {
        if (!isMove) return;
        ShowRandomName();
        // Less than a slot, or a slow frame would tear the strip apart.
        float distance = MathF.Min(speed * Time.RealDelta, imageSizeHight - 1);
        bool passes = HeightOf(1) >= CatchHeight && HeightOf(1) - distance < CatchHeight;
        for (int i = 0; i < sprites.Count; i++) SetHeight(i, HeightOf(i) - distance);
        for (int i = 0; i < sprites.Count; i++) {
            if (HeightOf(i) < -imageSizeHight) SetHeight(i, HeightOf((i + 1) % sprites.Count) + imageSizeHight);
        }
        if (isBack && passes) Settle();
    }

    private void ShowRandomName() {
        if (skillNameText is null) return;
        var skill = (Skill_Type)Rng.Looks.Through(1, StaticGroup<SkillTableInfo>.Infos.Count);
        skillNameText.Value = Enum.IsDefined(skill) ? CardKind.Skill.Name((int)skill) : "";
    }

    private void Settle() {
        isMove = false;
        isFinish = true;
        sprites[1].Picture = item ?? CardKind.Skill.Icon((int)finalSkill_Type);
        skillNameText?.Value = item is null ? CardKind.Skill.Name((int)finalSkill_Type) : "";
        desBtn?.Interactable = item is null;
        MusicManager.PlaySoundA("Sound/sound_card_end");
        Tween.Sequence(this).Unscaled().Append(Glide(0, imageSizeHight)).Join(Glide(1, 0)).Join(Glide(2, 2 * imageSizeHight));

        Tween Glide(int icon, float height) => Tween.Anchored(sprites[icon].Node, Axis.Y, height, SettleTime);
    }

    private float HeightOf(int icon) => sprites[icon].Node.Rect!.AnchoredPosition.Y;
    private void SetHeight(int icon, float height) => sprites[icon].Node.Rect!.AnchoredPosition = new(0, height);

    [Operation] public void OnDesClick() => CardKind.Skill.Describe((int)finalSkill_Type);
}
