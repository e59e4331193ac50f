using System.Reflection;

namespace Lanternwood.Game;

// The run's saved values. A value needs nothing but its field here.
partial class BattleDataManager {
    /// <summary>A saved value that each run starts anew: at 0, false or empty, or at what <paramref name="start"/> returns.</summary>
    public sealed class RunValue<T>(string key, Func<T>? start = null) : AutoSaveValue<T>(key, Start(start)), IRunValue {
        public void Reset() => Value = Start(start);

        /// <summary>Each run gets a list of its own.</summary>
        private static T Start(Func<T>? start) {
            if (start is not null) return start();
            if (typeof(T) == typeof(string)) return (T)(object)"";
            return typeof(T).IsValueType ? default! : Activator.CreateInstance<T>();
        }
    }

    private interface IRunValue {
        void Reset();
    }

    private IEnumerable<IRunValue> RunValues =>
        GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Select(f => f.GetValue(this)).OfType<IRunValue>();

    // Chosen before the run starts, so its start does not reset them.
    public readonly AutoSaveValue<SchemaType> Mode = new("SchemaType");
    /// <summary>In an endless run that of the room.</summary>
    public readonly AutoSaveValue<int> Chapter = new("Chapter", 1);

    /// <summary>A run is open and can be continued.</summary>
    private readonly RunValue<bool> gameStatus = new("GameStatus");
    /// <summary>The hero lies dead, and the run is neither settled nor gone on with.</summary>
    public readonly RunValue<bool> HasFallen = new("HasFallen");

    /// <summary>The room that was entered last. <see cref="LevelManager.Level"/> is ahead of it while a jump waits for the door.</summary>
    public readonly RunValue<int> Level = new("Level", static () => -1);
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
    public readonly RunValue<int[]> WheelPrize = new("WheelPrize", static () => []);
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

    // The hero as he was when he last gained experience or health, or chose a skill.
    public readonly RunValue<int> CurrentHp = new("CurrentHp");
    public readonly RunValue<int> CurrentEp = new("CurrentEp");
    public readonly RunValue<int> CurrentLv = new("CurrentLv", static () => 1);
    /// <summary>The hero's level before the last gain of experience.</summary>
    public readonly RunValue<int> LastLevel = new("LastLevel", static () => 1);
    /// <summary>1 while the hero can still survive a deadly hit.</summary>
    public readonly RunValue<int> AgainstDeath = new("AgainstDeath", static () => 1);
    /// <summary>Revives left.</summary>
    public readonly RunValue<int> ResurgenceNum = new("ResurgenceNum", static () => 1);
    /// <summary>The crit rate of all props, and what the cursed glove has gathered.</summary>
    public readonly RunValue<float> PropCritRate = new("PropCritRate"), CurseCritRate = new("CurseCritRate");

    // What the hero had done when he last cleared a room: a continued run begins there.
    public readonly RunValue<int> KillNum = new("KillNum");
    public readonly RunValue<int> KillBossNum = new("KillBossNum");
    /// <summary>Seconds.</summary>
    public readonly RunValue<long> PlayGameTime = new("PlayGameTime");
    public readonly RunValue<int> EliteLevelNum = new("EliteLevelNum");

    public readonly RunValue<int> BattleCoin = new("BattleCoin");
    public readonly RunValue<int> CurrentDiamond = new("CurrentDiamond");
    public readonly RunValue<int> StoneDropNum = new("StoneDropNum");
    public readonly RunValue<int> MedalDropNum = new("MedalDropNum");
    public readonly RunValue<int> GemDropNum = new("GemDropNum");
    public readonly RunValue<int> ScrollDropNum = new("ScrollDropNum");
    public readonly RunValue<List<EquipPart>> EquipPartList = new("EquipPartList");
    public readonly RunValue<List<EquipItemInfo>> EquipItemList = new("EquipItemList");

    /// <summary>The room at which an endless run began: 1, or where the player jumped to.</summary>
    public readonly RunValue<int> EndlessStartLevel = new("endLessStartLevel", static () => 1);
    /// <summary>The enemies' curses, and the room in which they were drawn.</summary>
    public readonly RunValue<List<AdditionType>> Curses = new("EndLessBuffList");
    public readonly RunValue<int> CursesLevel = new("endLessBuffLevel");

    // Written by Save.
    public readonly RunValue<List<Skill_Type>> dataSkill = new("SkillData");
    public readonly RunValue<Dictionary<Skill_Type, SkillData>> skillTypeDataDic = new("skillTypeDataDic");
    public readonly RunValue<Dictionary<Prop_Item, int>> dataProp = new("PropData");
    public readonly RunValue<List<int>> usedLevelID = new("UsedLevelID");
    public readonly RunValue<List<int>> bossModeID = new("BossModeID");
    public readonly RunValue<List<int>> endlessChapterRecordList = new("EndlessChapterRecordList");
}
