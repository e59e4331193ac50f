namespace Lanternwood.Game;

/// <summary>The props of the run, and what they add up to. A new run gets a new one.</summary>
public sealed partial class PropManager : Component {
    /// <summary>As <c>mustNum</c>: one, or for a buff the rooms that it lasts.</summary>
    public const int UsualCount = -1;
    private const float MaxCurseCritRate = 0.2f;

    public static PropManager instance { get; private set; } = null!;

    /// <summary>What the developer's key P grants.</summary>
    [Authored] public Prop_Item 测试道具 = Prop_Item.魔镜;

    /// <summary>Held props with their counts, in the order gained. A spent one stays, with 0.</summary>
    public Dictionary<Prop_Item, int> propList = [];
    public float replyHPRate, critRate, curseCritRate, thorns, finaldamageRote, playerMoveSpeed, missRate, atkCd, tenacity, dodge, critMult;
    public int maxHp, damage;
    /// <summary>Factors on the hero's elements; 1 for one that is missing.</summary>
    public Dictionary<ElementAttribute, float> elementAttributeDic = [];

    private static CharacterPlayer Hero => GameManager.instance.player;

    protected override void OnCreated() {
        instance = this;
        StaticGroup<PropInfo>.Reload();
    }

    protected override void OnFrame() {
        if (Input.WentDown(Key.P) && GameManager.instance.noSDK && Hero.Alive()) AddProp(测试道具, isSave: true, isAdd: true);
    }

    /// <summary>Held, even if it is spent.</summary>
    public bool IsHaveProp(Prop_Item prop_Item) => propList.ContainsKey(prop_Item);
    public bool IsHaveEnoughProp(Prop_Item prop_Item) => propList.GetValueOrDefault(prop_Item) > 0;
    /// <summary>Tells the screen that a prop has acted.</summary>
    public void PropEffect(Prop_Item prop_Item) => this.SendEvent("UseProp", [prop_Item]);

    /// <summary>Gains or drops a prop. Its effect runs when it is first gained; only buffs have one when they are dropped.</summary>
    /// <param name="isSave">False while a saved run is restored: then no curse is refused, no skill lost and nothing saved.</param>
    public void AddProp(Prop_Item propItem, bool isSave, bool isAdd, int mustNum = UsualCount) {
        if (PropInfo.Of(propItem) is not { } row) {
            Log.Error($"{StaticGroup<PropInfo>.Path} has no row {(int)propItem}; the prop is left out");
            return;
        }
        if (row.property == Prop_Type.CURSE) {
            if (IsHaveProp(Prop_Item.诅咒手套)) FeedGlove();
            if (isAdd && isSave && ConsumeProp(Prop_Item.蓝天仙子的祝福, 1, remove: false)) {
                PropEffect(Prop_Item.蓝天仙子的祝福);
                return;
            }
        }
        if (isAdd) Gain(row, mustNum, isRestore: !isSave);
        else Drop(row);
        if (isSave) BattleDataManager.instance.Save();
    }

    /// <summary>With the cursed glove every later curse sets the props' whole crit rate.</summary>
    private void FeedGlove() {
        curseCritRate = MathF.Min(curseCritRate + SkillsAndProps.Effect(Prop_Item.诅咒手套), MaxCurseCritRate);
        critRate = curseCritRate;
        Hero.UpdateCritRate();
    }

    public void RestoreCritRates(float ofAllProps, float ofCurses) {
        critRate = ofAllProps;
        curseCritRate = ofCurses;
        Hero.UpdateCritRate();
    }

    private void Gain(PropInfo row, int mustNum, bool isRestore) {
        bool isNew = !IsHaveProp(row.type);
        int usual = row.property == Prop_Type.BUFF ? row.round : 1;
        propList[row.type] = propList.GetValueOrDefault(row.type) + (mustNum == UsualCount ? usual : mustNum);
        if (!isNew) return;
        ApplyGain(row, isRestore);
        Hero.UpdateAllStats();
    }

    private void Drop(PropInfo row) {
        if (!propList.Remove(row.type)) return;
        // A copy has no gap for the next prop to fall into: the order counts when a run is restored.
        propList = new(propList);
        ApplyDrop(row);
        Hero.UpdateAllStats();
    }

    /// <summary>Spends some of a prop; false if there are too few.</summary>
    /// <param name="remove">It is dropped when none is left.</param>
    public bool ConsumeProp(Prop_Item prop_Item, int num, bool remove) {
        if (!propList.TryGetValue(prop_Item, out int held) || held < num) return false;
        propList[prop_Item] = held - num;
        bool isSpent = held == num;
        if (isSpent && prop_Item == Prop_Item.纺车针) Hero.RemoveNeedleSeq();
        if (isSpent && remove) AddProp(prop_Item, isSave: true, isAdd: false);
        else BattleDataManager.instance.Save();
        return true;
    }

    /// <summary>A room less for every prop that wears off.</summary>
    public void ConsumeBuffProp() {
        foreach (var prop in propList.Keys.ToArray()) {
            if (PropInfo.Of(prop)?.property == Prop_Type.BUFF) ConsumeProp(prop, 1, remove: true);
        }
    }

    /// <summary>The props that may be dealt now.</summary>
    public List<Prop_Item> EndLessPropPool() {
        var pool = new List<Prop_Item>();
        foreach (var row in StaticGroup<PropInfo>.Infos.Values) {
            bool isHeldGain = row.property == Prop_Type.GAIN && IsHaveProp(row.type);
            if (row.IsOpenIn(LevelManager.instance.curSchemaType) && row.Fits(Hero.playerRole) && !isHeldGain) pool.Add(row.type);
        }
        if (SkillsAndProps.Has(Skill_Type.THROUGH_WALL)) pool.Remove(Prop_Item.穿墙小);
        if (SkillsAndProps.Has(Skill_Type.WATER_FLOAT)) pool.Remove(Prop_Item.水上漂小);
        return pool;
    }

    /// <summary>The cards of a prop deal. Fewer than asked for only if the pool is too small.</summary>
    public List<Prop_Item> RandomPorp(int num, bool isAllDifferentProp) {
        var pool = EndLessPropPool();
        var drawn = new List<Prop_Item>();
        while (drawn.Count < num && pool.Count > 0) {
            drawn.Add(ExTools.Random(pool));
            if (isAllDifferentProp) pool.Remove(drawn[^1]);
        }
        return drawn;
    }
}
