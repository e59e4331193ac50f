namespace Lanternwood.Game;

/// <summary>One item on a server's pack. A press tells what it is.</summary>
public sealed class CloudItem : Component {
    [Authored] public RewardIcon reward = null!;
    /// <summary>Names the class of equipment.</summary>
    [Authored] public Node labelGo = null!;
    [Authored] public Text txt_label = null!;
    public CloudItemData itemData = null!;
    public ItemSimpleInfo info = null!;

    private int Grade => GetLevelClass((BoxUnitType)info.type, info.id);

    public static int GetLevelClass(BoxUnitType type, int id) {
        if (type == BoxUnitType.Special) return RewardIds.ClassOfSpecial(id);
        return id is > 0 and < 500 && id % 100 != 0 ? id / 100 + 1 : 0;
    }

    public void Init(ActivityItemData item) {
        itemData = item.Row!;
        info = item.Info!;
        reward.Show(RewardLook.Of(info.ToUnit()));
        labelGo.Active = itemData.equipFlag.Length > 0;
        if (labelGo.Active) txt_label.Value = itemData.equipFlag.ToText(Grade);
    }

    [Operation]
    public void Click() {
        bool isProp = (BoxUnitType)info.type == BoxUnitType.Prop;
        SkillPropDesPanel.Show(Words(itemData.nameText), isProp ? CardKind.Prop.Description(info.id) : Words(itemData.desText));
    }

    private string Words(string textIds) => string.Concat(textIds.Split('|').Select(id => id.ToText(Grade)));
}
