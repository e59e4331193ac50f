namespace Lanternwood.Game;

/// <summary>Everything the player keeps between runs. So far it holds what a battle asks for.</summary>
[Order(-100)] // The other managers ask it while they are being made.
public sealed partial class UserDataManager : Component {
    public static UserDataManager instance { get; private set; } = null!;

    /// <summary>The first start on this device.</summary>
    public bool isNewPlayer;
    public readonly UniPair<string, PlayerRole> PlayerChooseRole = new("playerRole", PlayerRole.ALIBABA);
    public readonly UniPair<string, List<Prop_Item>> OwnProp = new("OwnProp", []);
    public readonly UniPair<string, SettingInfo> PlaySettingInfo = new("SettingInfo", new());
    public readonly UniPair<string, Account> AccountInfo = new("AccountInfo", new());
    public readonly UniPair<string, Talent> TalentCurLevel = new("Talent", new());
    public bool openExtraSkill, openWishAD;
    /// <summary>Rows of the stage table that make up a hero's guided first run.</summary>
    public Dictionary<PlayerRole, List<int>> GuideRoleMap = [];

    protected override void OnCreated() {
        if (instance.Alive() && instance != this) return;
        instance = this;
        if (!DataCoder.LoadValue<bool>("OldPlayer")) {
            isNewPlayer = true;
            DataCoder.SaveValue("OldPlayer", true);
        }
        openExtraSkill = DataCoder.LoadValue<bool>(nameof(openExtraSkill));
        openWishAD = DataCoder.LoadValue<bool>(nameof(openWishAD));
        StaticGroup<UserDataInfo>.ReloadFromJsonFile("table/table_level");
        StaticGroup<RoleDataInfo>.ReloadFromJsonFile("table/table_role");
        SingleDynamicGroup<DynamicRoleState>.Instance.Reload<RoleDataInfo>();
        StaticGroup<TalentDataInfo>.ReloadFromJsonFile("table/table_Talent");
        OwnProp.Load();
        PlaySettingInfo.Load();
        PlayerChooseRole.Load();
        AccountInfo.Load();
        if (AccountInfo.Value.maxExp == 0) AccountInfo.Value.maxExp = GetBaseProperty().account;
        LoadRecords();
        TalentCurLevel.Load();
        TalentCurLevel.Value.RefeshTalent();
    }

    public UserDataInfo GetBaseProperty() => StaticGroup<UserDataInfo>.GetStaticInfoById(1)!;

    /// <summary>The floor of a run's first room may bear a wish from now on.</summary>
    public void OpenWishADFunc() {
        openWishAD = true;
        DataCoder.SaveValue(nameof(openWishAD), true);
    }

    /// <summary>After a trial the hero chosen before takes over again. There are no trials yet.</summary>
    public void TryoutFinish() { }
}
