namespace Lanternwood.Game;

/// <summary>A row of the event table: what may be won or lost with an event on the floor of a room.</summary>
[Table("table/table_event")]
public sealed class EventTableInfo : CheckedInfo {
    /// <summary>As a prop filter: gains and curses alike.</summary>
    public const Prop_Type AnyProp = 0;
    private const int WinningCard = 1, IdsPerTier = 100;

    /// <summary>For those who write the table.</summary>
    public string name = "";
    public Event_Type type;
    public List<EventSkillLibUnit> skill = [];
    public List<EventPropLibUnit> item = [];
    public List<EventScrollLibUnit> scroll = [];
    public List<EventEquipLibUnit> equip = [];
    /// <summary>The rewards, in the order in which they are shown.</summary>
    public List<EventTurnLibUnit> weightInfo = [];
    public List<EventRascalUnit> cards = [];
    /// <summary>Row of the stage table: the elite room that a soldier leads to.</summary>
    public int scene;

    /// <summary>False for a row with faults, which is never opened.</summary>
    public bool IsSound { get; private set; } = true;

    /// <summary>Of everything that can be drawn.</summary>
    public IEnumerable<Picture?> RewardPictures => [
        .. skill.Select(static unit => CardKind.Skill.Icon((int)unit.skillType)),
        .. item.Select(static unit => CardKind.Prop.Icon((int)unit.propType)),
        .. scroll.Select(static unit => MaterialId.Icon(unit.type)),
        .. equip.Select(static unit => EquipInfo.Of(OfAccountsTier(unit))).OfType<EquipInfo>()
            .SelectMany(static piece => new[] { piece.Frame, piece.Icon, piece.Finish }),
    ];

    /// <summary>Different skills that the run may be offered; more health where the library has run out.</summary>
    public List<Skill_Type> RandomSkill(PlayerRole playerRoleType, int count) {
        var pool = SkillManager.instance.SkillPool(skill.ConvertAll(static unit => unit.skillType), playerRoleType, isEvent: true);
        var candidates = skill.FindAll(unit => pool.Contains(unit.skillType));
        return [.. Enumerable.Range(0, count)
            .Select(_ => WeightInfo.GetRandomInfo(candidates, deleteFromInfosWhenFind: true)?.skillType ?? Skill_Type.HP_UP)];
    }

    /// <summary>Props of this mode that the run does not hold. Fewer than asked for if the library runs out.</summary>
    public List<Prop_Item> RandomPorp(PlayerRole playerRoleType, Prop_Type prop_type, int count, bool isAllDifferent = false) {
        var mode = LevelManager.instance.curSchemaType;
        var candidates = item.FindAll(unit => PropInfo.Of(unit.propType) is { } row && row.IsOpenIn(mode) && row.Fits(playerRoleType) &&
            !PropManager.instance.IsHaveProp(unit.propType) && (prop_type == AnyProp || row.property == prop_type));
        return Draw(candidates, count, isAllDifferent).ConvertAll(static unit => unit.propType);
    }

    public List<int> EventScrollList(int count) => Draw(scroll, count).ConvertAll(static unit => unit.type);

    /// <summary>Equipment rows of the account's tier.</summary>
    public List<int> EventEquipList(int count) => Draw(equip, count).ConvertAll(OfAccountsTier);

    private static int OfAccountsTier(EventEquipLibUnit unit) =>
        unit.id % IdsPerTier + UserDataManager.instance.AccountInfo.Value.accountLv / EquipInfo.TierStep * IdsPerTier;

    /// <summary>True if the rascal's game is won.</summary>
    public bool EventRascalProp(PlayerRole playerRoleType) => WeightInfo.GetRandomInfo(cards)?.type == WinningCard;

    /// <summary>What kind of reward the demon offers.</summary>
    public EventRewardKind EventDamonProp(PlayerRole playerRoleType) => WeightInfo.GetRandomInfo(weightInfo)?.type ?? EventRewardKind.Skill;

    private static List<T> Draw<T>(List<T> units, int count, bool removesDrawn = false) where T : WeightInfo =>
        [.. Enumerable.Range(0, count).Select(_ => WeightInfo.GetRandomInfo(units, removesDrawn)).OfType<T>()];

    protected override void Finish() {
        if (!Enum.IsDefined(type)) Fault($"type '{(int)type}'");
        else if (MissingSlots() is { } needed) Fault($"weightInfo needs {needed}");
        foreach (var unit in skill.Where(static unit => !Enum.IsDefined(unit.skillType))) Fault($"there is no skill {(int)unit.skillType}");
        foreach (var unit in item.Where(static unit => !Enum.IsDefined(unit.propType))) Fault($"there is no prop {(int)unit.propType}");
        foreach (var unit in scroll.Where(static unit => MaterialId.ItemOf(unit.type) is null)) Fault($"there is no material {unit.type}");
    }

    /// <summary>The slots that the event's panel reads, if the row lacks them.</summary>
    private string? MissingSlots() {
        var kinds = weightInfo.ConvertAll(static slot => slot.type);
        return type switch {
            Event_Type.咕噜噜转盘 or Event_Type.咕噜噜转盘广告版
                when kinds.Count != LuckyTurntablePanel.Slots || !AllWithin(EventRewardKind.Coins, EventRewardKind.Diamonds)
                => $"{LuckyTurntablePanel.Slots} slots of kinds 1 to 4",
            Event_Type.仙女的祝福 when kinds is not [EventRewardKind.Skill, ..] => "a skill first",
            Event_Type.仙女的祝福广告版 or Event_Type.恶名通缉 or Event_Type.诅咒祭坛 when kinds is not [EventRewardKind.Prop, ..] => "a prop first",
            Event_Type.恶魔契约 when !AllWithin(EventRewardKind.Skill, EventRewardKind.Prop) => "slots of kinds 2 and 3",
            Event_Type.女巫的契约钻石版 when !AllWithin(EventRewardKind.Material, EventRewardKind.Equipment) => "slots of kinds 5 and 6",
            _ => null,
        };

        bool AllWithin(EventRewardKind first, EventRewardKind last) => kinds.Count > 0 && kinds.TrueForAll(kind => kind >= first && kind <= last);
    }

    protected override void LeaveOut() => IsSound = false;
}
