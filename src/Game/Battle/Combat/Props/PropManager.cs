namespace Lanternwood.Game;

/// <summary>The props of the run, and what they add up to. A new run gets a new one.</summary>
public sealed partial class PropManager : Component {
    public static PropManager instance { get; private set; } = null!;

    /// <summary>Held props with their counts. A spent one stays, with 0.</summary>
    public Dictionary<Prop_Item, int> propList = [];
    public float replyHPRate, critRate, curseCritRate, thorns, finaldamageRote, playerMoveSpeed, missRate, atkCd, tenacity, dodge, critMult;
    public int maxHp, damage;
    /// <summary>Factors on the hero's elements; 1 for one that is missing.</summary>
    public Dictionary<ElementAttribute, float> elementAttributeDic = [];

    protected override void OnCreated() {
        instance = this;
        StaticGroup<PropInfo>.ReloadFromJsonFile("table/table_props");
    }

    /// <summary>Held, even if it is spent.</summary>
    public bool IsHaveProp(Prop_Item prop_Item) => propList.ContainsKey(prop_Item);
    public bool IsHaveEnoughProp(Prop_Item prop_Item) => propList.GetValueOrDefault(prop_Item) > 0;
    /// <summary>Tells the screen that a prop has acted.</summary>
    public void PropEffect(Prop_Item prop_Item) => this.SendEvent("UseProp", [prop_Item]);
    public void AddProp(Prop_Item propItem, bool isSave, bool isAdd, int mustNum = -1) { }

    public bool ConsumeProp(Prop_Item prop_Item, int num, bool remove) {
        if (!propList.TryGetValue(prop_Item, out int held) || held < num) return false;
        propList[prop_Item] = held - num;
        return true;
    }

    /// <summary>A room less for every prop that wears off.</summary>
    public void ConsumeBuffProp() { }
}
