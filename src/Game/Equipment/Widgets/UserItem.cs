namespace Lanternwood.Game;

/// <summary>A cell of the bag's material page.</summary>
public sealed class UserItem : Component {
    [Authored] public Image icon = null!;
    [Authored] public Text numTxt = null!, nameTxt = null!;
    public ItemType itemType;
    public int num;

    protected override void OnCreated() => this.AddEventListener(ProfileEvents.Items, _ => Show());

    public void Init(ItemType type) {
        itemType = type;
        Show();
        Node.LocalScale = Vector3.One;
    }

    [Operation]
    public void ShowDetail() {
        ExTools.ButtonSound("Sound/sound_btn");
        UIManager.Instance.Push<UserItemPanel>(UIPanelType.USER_ITEM_PANEL)?.Init(itemType, num);
    }

    private void Show() {
        num = UserDataManager.instance.UserItemNum(itemType);
        var info = UserDataManager.instance.GetItemInfo(itemType);
        icon.Picture = info.icon;
        nameTxt.Value = info.title;
        numTxt.Value = num.ToString();
    }
}
