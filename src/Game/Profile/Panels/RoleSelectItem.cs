namespace Lanternwood.Game;

/// <summary>One hero to pick in the <see cref="RoleSelectPanel"/>.</summary>
public sealed class RoleSelectItem : Component {
    /// <summary>The frame when not selected, and when selected.</summary>
    [Authored] public List<Picture> selectList = [];
    [Authored] public Image selectBg = null!, selectTipImg = null!, roleImg = null!;
    [Authored] public Text typeTxt = null!, roleNameTxt = null!, desTxt = null!, tipTxt = null!;
    [Authored] public PlayerRole playerRole = PlayerRole.ALICE;

    protected override void OnCreated() {
        roleImg.Picture = playerRole.Avatar();
        typeTxt.Value = $"UI_初始角色_{(int)playerRole}_职业".ToText();
        roleNameTxt.Value = playerRole.Name();
        desTxt.Value = playerRole.Description();
        tipTxt.Value = $"UI_初始角色_{(int)playerRole}_定位".ToText();
    }

    public void IsSelect(bool select) {
        selectBg.Picture = selectList[select ? 1 : 0];
        selectTipImg.Node.Active = select;
    }
}
