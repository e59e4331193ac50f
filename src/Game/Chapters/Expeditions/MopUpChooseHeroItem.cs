namespace Lanternwood.Game;

/// <summary>A hero who may be sent on an expedition, unless he is locked or away.</summary>
public sealed class MopUpChooseHeroItem : Component {
    [Authored] public Image image_plarer = null!;
    [Authored] public Text roleName = null!;
    [Authored] public Node lockGO = null!, mopUpGO = null!, shadowCheck = null!, checkBox = null!;
    [Authored] public Toggle toggle_check = null!;
    public PlayerRole playerRole;

    public void Init(PlayerRole player) {
        playerRole = player;
        RefreshShow();
    }

    public void RefreshShow() {
        image_plarer.Picture = playerRole.Avatar();
        roleName.Value = playerRole.Name();
        lockGO.Active = !UserDataManager.instance.HaveRole(playerRole);
        mopUpGO.Active = !lockGO.Active && DynamicMopUpRoleState.Of(playerRole)?.playerMopUpState == PlayerMopUpState.MopUpIng;
        toggle_check.Interactable = !lockGO.Active && !mopUpGO.Active;
        checkBox.Active = toggle_check.Interactable;
    }

    [Operation]
    public void ToggleValueChanger() {
        shadowCheck.Active = toggle_check.On;
        ExTools.ButtonSound("Sound/sound_btn");
    }

    [Operation]
    public void BuyRole() {
        ExTools.ButtonSound("Sound/sound_btn");
        UserDataManager.instance.CommonBuyRole(playerRole, RefreshShow);
    }
}
