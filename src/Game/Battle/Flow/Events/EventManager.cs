namespace Lanternwood.Game;

/// <summary>Draws the event behind a question mark, opens its panel, and draws its rewards.</summary>
public sealed class EventManager : Component {
    /// <summary>The fairy, who stands in for any event that cannot be met.</summary>
    private const int DefaultEvent = 10103;

    public static EventManager? instance { get => field.OrNone(); private set; }

    /// <summary>Health that events took from the hero's maximum in this run.</summary>
    public static int maxHp { get => Record.EventMaxHp.Value; set => Record.EventMaxHp.Value = value; }

    public Event_Type lastEventType;
    /// <summary>The row of the event drawn last.</summary>
    public int event_ID;

    private static BattleDataManager Record => BattleDataManager.instance;
    private static CharacterPlayer Hero => GameManager.instance.player;

    protected override void OnCreated() {
        instance = this;
        StaticGroup<EventTableInfo>.Reload();
    }

    public EventTableInfo? GetEventInfo() => GetEventInfoByID(event_ID);
    public static EventTableInfo? GetEventInfoByID(int eventID) =>
        StaticGroup<EventTableInfo>.GetStaticInfoById(eventID) is { IsSound: true } row ? row : null;

    /// <summary>Opens one of the room's events. An angel's room remembers its kind until it is resolved, for a continued run.</summary>
    public void GetEvent() {
        var level = LevelManager.instance;
        var room = level.curLevelData?.type;
        var row = level.GetEventType();
        lastEventType = Record.OpenEvent.Value;
        if (lastEventType != 0 && room == LevelType.Angel) row = level.GetEventType(lastEventType);
        if (room == LevelType.Boss && FirstTime.FirstBossEvent.Use()) row = level.GetEventType(Event_Type.恶魔契约);
        if (row is null || !CanOpen(row)) row = GetEventInfoByID(DefaultEvent);
        Record.OpenEvent.Value = room == LevelType.Angel ? row?.type ?? 0 : 0;
        if (row is null) Log.Error($"{StaticGroup<EventTableInfo>.Path} has no row {DefaultEvent} to stand in for an event");
        else Open(row);
    }

    private static bool CanOpen(EventTableInfo row) {
        if (row.type != Event_Type.恶名通缉 || StaticGroup<LevelData>.GetStaticInfoById(row.scene)?.type == LevelType.Elite) return true;
        Log.Error($"{StaticGroup<EventTableInfo>.Path}.json: row {row.Id}: {row.scene} is no elite room");
        return false;
    }

    public void Open(EventTableInfo row) {
        event_ID = row.Id;
        var ui = UIManager.Instance;
        switch (row.type) {
            case Event_Type.咕噜噜转盘 or Event_Type.咕噜噜转盘广告版: ui.Push<LuckyTurntablePanel>(UIPanelType.LUCKY_TURNTABLE_PANEL)?.Init(ad: false); break;
            case Event_Type.女巫的契约 or Event_Type.女巫的契约钻石版: ui.Push<WitchPanel>(UIPanelType.WITCH_PANEL)?.Init(row.type); break;
            case Event_Type.仙女的祝福: ui.Push<FairyPanel>(UIPanelType.FAIRY_PANEL)?.Init(isAd: false); break;
            case Event_Type.仙女的祝福广告版: ui.Push<FairyPanel>(UIPanelType.FAIRY_PANEL)?.Init(isAd: true); break;
            case Event_Type.恶名通缉: ui.Push<SoldierPanel>(UIPanelType.SOLDIER_PANEL)?.mapID = row.scene; break;
            case Event_Type.捣蛋鬼的游戏: ui.PushPanel(UIPanelType.RASCAL_PANEL); break;
            case Event_Type.诅咒祭坛: ui.PushPanel(UIPanelType.CURSEDALTAR_PANEL); break;
            case Event_Type.恶魔契约: ui.PushPanel(UIPanelType.DEMON_PANEL); break;
        }
    }

    /// <summary>One newly drawn reward for each slot of an event; by default of the one drawn last.</summary>
    public List<EventReward> GetEventItemList(Prop_Type propType = EventTableInfo.AnyProp, int eventId = 0) {
        if (GetEventInfoByID(eventId == 0 ? event_ID : eventId) is not { } row) return [];
        return [.. row.weightInfo.Where(static slot => Enum.IsDefined(slot.type)).Select(slot => Draw(row, slot, propType))];
    }

    private static EventReward Draw(EventTableInfo row, EventTurnLibUnit slot, Prop_Type propType) {
        int id = slot.type switch {
            EventRewardKind.Skill => (int)row.RandomSkill(Hero.playerRole, 1)[0],
            EventRewardKind.Prop => (int)row.RandomPorp(Hero.playerRole, propType, 1).FirstOrDefault(),
            EventRewardKind.Material => row.EventScrollList(1).FirstOrDefault(),
            EventRewardKind.Equipment => row.EventEquipList(1).FirstOrDefault(),
            _ => (int)slot.type,
        };
        return id == 0 ? EventReward.Fallback : new(slot.type, id, slot.num);
    }

    /// <summary>The reward of an event that has only one.</summary>
    public EventReward GetFirstItem(Prop_Type propType) => GetEventItemList(propType).FirstOrDefault(EventReward.Fallback);

    /// <summary>Takes maximum health for the rest of the run, but never the last point.</summary>
    public static void PayMaxHp(int price) {
        maxHp -= Math.Min(price, Hero.maxHp - 1);
        Hero.UpdateMaxHp();
    }
}
