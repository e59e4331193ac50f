namespace Lanternwood.Game;

/// <summary>What one day of the sign-in gives.</summary>
/// <param name="ReplacesPanel">A box is opened in place of the sign-in panel.</param>
public sealed record SignInReward(RewardLook Look, Action Grant, bool ReplacesPanel = false) {
    private static UserDataManager Profile => UserDataManager.instance;

    public static SignInReward Coins(int count) => new(PackItem.Coins(count).Look, () => Profile.AddCoin(count, playAnim: true));
    public static SignInReward Diamonds(int count) => new(PackItem.Diamonds(count).Look, () => Profile.AddDiamond(count, playAnim: true));
    public static SignInReward Item(ItemType item, int count) =>
        new(PackItem.Material(MaterialId.Of(item), count).Look, () => Profile.AddUserItem(item, count, playAnim: true));

    public static SignInReward Box(BoxType type) {
        var box = PackItem.Box(type, isAd: true);
        return new(box.Look, () => UIManager.Instance.Push<BoxOpenPanel>(UIPanelType.BOX_OPEN_PANEL, isPopCurrentPanel: true)?.Init(box.Draw(), type),
            ReplacesPanel: true);
    }
}
