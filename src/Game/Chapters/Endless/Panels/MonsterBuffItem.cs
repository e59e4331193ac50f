namespace Lanternwood.Game;

/// <summary>A row of the curse panel.</summary>
public sealed class MonsterBuffItem : Component {
    /// <summary>Texts and icons count the curses from here.</summary>
    private const int FirstCurse = 100;

    [Authored] public Text buffName = null!, buffWords = null!;
    [Authored] public Image buffIcon = null!;
    public AdditionType buffID;

    private int Number => (int)buffID - FirstCurse;

    public void Init(AdditionType buffID) {
        this.buffID = buffID;
        if (Number < 0) Log.Error("The MonsterBuffItem's ID is less 100 ");
        buffName.Value = $"buff_name_{Number}".ToText();
        buffWords.Value = $"buff_des_{Number}".ToText();
        buffIcon.Picture = Pictures.Load($"UIIcon/monsterBuff/buff_{Number}");
    }

    [Operation] public void OnClick() => SkillPropDesPanel.Show(buffName.Value, buffWords.Value);
}
