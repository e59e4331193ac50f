namespace Lanternwood.Game;

/// <summary>Everything the player keeps between runs. So far it holds what a battle asks for.</summary>
public sealed class UserDataManager : Component {
    public static UserDataManager instance { get; private set; } = null!;

    [Hidden] public bool isNewPlayer;
    public readonly UniPair<string, PlayerRole> PlayerChooseRole = new("playerRole", PlayerRole.ALIBABA);
    public readonly UniPair<string, List<Prop_Item>> OwnProp = new("OwnProp", []);
    public readonly UniPair<string, SettingInfo> PlaySettingInfo = new("SettingInfo", new());
    public readonly UniPair<string, int> LastChapter = new("LastChapter", 1), GameNumber = new("GameNumber", 0);
    public readonly UniPair<string, bool> CurSchemaIsChallenge = new("CurSchemaIsChallenge", false);
    public readonly UniPair<string, Score> BestScore = new("BestScore", new());
    public readonly UniPair<string, Account> AccountInfo = new("AccountInfo", new());
    public readonly UniPair<string, Talent> TalentCurLevel = new("Talent", new());
    [Hidden] public bool openExtraSkill, openWishAD;
    /// <summary>Rows of the stage table that make up a hero's guided first run.</summary>
    [Hidden] public Dictionary<PlayerRole, List<int>> GuideRoleMap = [];

    protected override void OnCreated() {
        instance = this;
        StaticGroup<UserDataInfo>.ReloadFromJsonFile("table/table_level");
        StaticGroup<RoleDataInfo>.ReloadFromJsonFile("table/table_role");
        SingleDynamicGroup<DynamicRoleState>.Instance.Reload<RoleDataInfo>();
        StaticGroup<TalentDataInfo>.ReloadFromJsonFile("table/table_Talent");
        TalentCurLevel.Value.RefeshTalent();
    }

    public UserDataInfo GetBaseProperty() => StaticGroup<UserDataInfo>.GetStaticInfoById(1)!;
}
