namespace Lanternwood.Game;

/// <summary>What a material is for, and how many the player holds.</summary>
public sealed class UserItemPanel : BasePanel {
    [Authored] public Text title = null!, desc = null!, numTxt = null!;
    [Authored] public Image icon = null!;

    public void Init(ItemType itemType, int num) {
        var info = UserDataManager.instance.GetItemInfo(itemType);
        title.Value = info.title;
        desc.Value = info.desc;
        icon.Picture = info.icon;
        numTxt.Value = num.ToString();
    }
}
