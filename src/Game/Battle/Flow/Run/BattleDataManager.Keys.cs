namespace Lanternwood.Game;

// The save keys of a run. Each is written by whoever changes its value.
partial class BattleDataManager {
    /// <summary>A run is open and can be continued.</summary>
    private readonly RunValue<bool> gameStatus = new("GameStatus");

    /// <summary>The hero lies dead, and the run is neither settled nor gone on with.</summary>
    public readonly RunValue<bool> HasFallen = new("HasFallen");

    public readonly RunValue<SchemaType> Mode = new("SchemaType");
    public readonly RunValue<int> Chapter = new("Chapter");
    public readonly RunValue<int> Level = new("Level");
    /// <summary>1 once the room is cleared and has paid the hero.</summary>
    public readonly RunValue<int> LevelPass = new("LevelPass");
    /// <summary>The room's row in the stage table.</summary>
    public readonly RunValue<int> CurLevelID = new("CurLevelID");
    /// <summary>The floor event that is open, or 0.</summary>
    public readonly RunValue<Event_Type> OpenEvent = new("Event_Type");
    /// <summary>What stands on the room's floor and was not taken yet. Next to an angel's question mark there is also her heal.</summary>
    public readonly RunValue<FloorEvent> StandingEvent = new("StandingEvent");
    /// <summary>The event of a soldier whose elite is still to be beaten, or 0.</summary>
    public readonly RunValue<int> Bounty = new("Bounty");
    /// <summary>Kind, id and number of what a turning wheel will stop on; empty when none turns.</summary>
    public readonly RunValue<int[]> WheelPrize = new("WheelPrize");
    /// <summary>The fairy was paid for a blessing that is yet to be chosen.</summary>
    public readonly RunValue<bool> OwesBlessing = new("OwesBlessing");
    /// <summary>What was paid for a jump ahead whose floor was not entered yet.</summary>
    public readonly RunValue<int> JumpCoins = new("JumpCoins"), JumpDiamonds = new("JumpDiamonds");
    /// <summary>The choice of a skill with which the run begins is yet to be made.</summary>
    public readonly RunValue<bool> OwesFirstSkill = new("OwesFirstSkill");
    /// <summary>Props that the player may still choose.</summary>
    public readonly RunValue<int> OwedProps = new("OwedProps");
    /// <summary>Props of a reward whose page was not shown yet.</summary>
    public readonly RunValue<List<Prop_Item>> GrantedProps = new("GrantedProps");
    public readonly RunValue<int> EventMaxHp = new("EventMaxHp");

    public readonly RunValue<int> CurrentHp = new("CurrentHp");
    public readonly RunValue<int> CurrentEp = new("CurrentEp");
    public readonly RunValue<int> CurrentLv = new("CurrentLv");
    /// <summary>The hero's level before the last gain of experience.</summary>
    public readonly RunValue<int> LastLevel = new("LastLevel");
    /// <summary>1 while the hero can still survive a deadly hit.</summary>
    public readonly RunValue<int> AgainstDeath = new("AgainstDeath");
    /// <summary>Revives left.</summary>
    public readonly RunValue<int> ResurgenceNum = new("ResurgenceNum");
    /// <summary>The crit rate of all props, and what the cursed glove has gathered.</summary>
    public readonly RunValue<float> PropCritRate = new("PropCritRate"), CurseCritRate = new("CurseCritRate");

    public readonly RunValue<int> KillNum = new("KillNum");
    public readonly RunValue<int> KillBossNum = new("KillBossNum");
    public readonly RunValue<int> EliteLevelNum = new("EliteLevelNum");
    /// <summary>Seconds.</summary>
    public readonly RunValue<long> PlayGameTime = new("PlayGameTime");

    public readonly RunValue<int> BattleCoin = new("BattleCoin");
    public readonly RunValue<int> CurrentDiamond = new("CurrentDiamond");
    public readonly RunValue<int> StoneDropNum = new("StoneDropNum");
    public readonly RunValue<int> MedalDropNum = new("MedalDropNum");
    public readonly RunValue<int> GemDropNum = new("GemDropNum");
    public readonly RunValue<int> ScrollDropNum = new("ScrollDropNum");
    public readonly RunValue<List<EquipPart>> EquipPartList = new("EquipPartList");
    public readonly RunValue<List<EquipItemInfo>> EquipItemList = new("EquipItemList");

    /// <summary>The room at which an endless run began: 1, or where the player jumped to.</summary>
    public readonly RunValue<int> EndlessStartLevel = new("endLessStartLevel");
    /// <summary>The enemies' curses, and the room in which they were drawn.</summary>
    public readonly RunValue<List<AdditionType>> Curses = new("EndLessBuffList");
    public readonly RunValue<int> CursesLevel = new("endLessBuffLevel");
}
