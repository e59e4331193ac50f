namespace Lanternwood.Game;

/// <summary>A card with a skill or a prop on it.</summary>
public sealed class ChooseSKillItem : Component {
    private const float StartScale = 3, Pause = 0.1f, LandTime = 0.15f, ShakeTime = 0.1f;
    private const float Shake = 15, LastCardShake = 23;

    [Authored] public Text skillNameText = null!, desText = null!;
    [Authored] public Image item_Bg = null!, skillImage = null!;
    [Authored] public Button btnSkill = null!;
    /// <summary>All that is seen of the card; it lands as one.</summary>
    [Authored] public Group face = null!;
    public int finalSkill_Prop_Type;
    public CardKind type = CardKind.Skill;

    public void SetShowInfo(int id, CardKind type) {
        this.type = type;
        finalSkill_Prop_Type = id;
        item_Bg.Picture = Pictures.Load(type == CardKind.Skill ? "UIIcon/Skill/card_bg_skill" : "UIIcon/Skill/card_bg_item1");
        skillImage.Picture = type.Icon(id);
        skillNameText.Value = type.Name(id);
        desText.Value = type.Description(id);
    }

    /// <summary>Drops onto the table after so many seconds and shakes it.</summary>
    public void ShowAnim(float ShowTime, int id, int index, Node mainGO, CardKind type) {
        SetShowInfo(id, type);
        face.Node.LocalScale = new(StartScale);
        face.Alpha = 0;
        face.Touchable = false;
        float shake = index + 1 == SkillManager.instance.randomSkillNum ? LastCardShake : Shake;
        Tweens.Kill(this);
        Tween.Sequence(this).Unscaled()
            .Wait(ShowTime + Pause)
            .Call(static () => MusicManager.PlaySoundA("Sound/sound_card_end"))
            .Append(Tween.Scale(face.Node, 1, LandTime).Ease(Ease.OutBack))
            .Join(Tween.Alpha(face, 1, LandTime))
            .Call(() => face.Touchable = true)
            .Append(Tween.ShakePosition(mainGO, ShakeTime, new(shake, shake, 0), vibrato: shake));
    }

    [Operation] public void OnDesClick() => type.Describe(finalSkill_Prop_Type);
}
