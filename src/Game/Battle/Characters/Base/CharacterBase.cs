namespace Lanternwood.Game;

/// <summary>
/// Everyone who fights: health, shield, hits, buffs. This file holds what all of it shares; the rest lies beside it, one file
/// a concern. Values come in pairs: the base, and the one in force after buffs.
/// </summary>
public abstract partial class CharacterBase : SkillTimer {
    /// <summary>When something last hurt the fighter, by kind.</summary>
    [Hidden] public Dictionary<string, float> injureTime = [];
    [Hidden] public int currentHp;
    /// <summary>Lives left after this one.</summary>
    [Hidden] public int additionalNum;
    [Hidden] public HpControl? hpController;
    [Hidden] public Template? hpPrb;
    [Hidden] public bool isDead;
    [Hidden] public UIBind? hpBarBind;
    public Node? muzzle;
    public Template? bulletPrb;
    [Hidden] public float speed;
    [Hidden] public int maxHp = 100;
    public Value<float> atkDis;
    public float bulletSpeed = 20;
    [Hidden] public Value<int> damageValueInfo;
    /// <summary>Degrees a second.</summary>
    public float rotateSpeed = 180;
    /// <summary>Hits that will be blocked.</summary>
    [Hidden] public int injureProtect;
    /// <summary>Attacks that will be critical.</summary>
    [Hidden] public int sureCrit;
    public float dodge;
    [Hidden] public float replyHpOnDodged;
    public Value<float> critRate;
    [Hidden] public bool isDodge;
    /// <summary>Share of every hit that does nothing.</summary>
    public float tenacity;
    /// <summary>Share of a hit that goes back.</summary>
    public Value<float> thorns;
    /// <summary>Share of dealt damage that heals.</summary>
    public float suckBlood;
    [Hidden] public float atkCd = 5;
    public float critMult = 2;
    /// <summary>Survives one deadly hit.</summary>
    [Hidden] public bool againstDeath = true;
    [Hidden] public bool isUnMove, isWalk;
    [Hidden] public Node? smoke, model;
    [Hidden] public ModelView? mesh;
    [Hidden] public SoundSource? walkAu;
    [Hidden] public Body rig = null!;
    [Hidden] public Collider collider = null!;
    [Hidden] public Dictionary<string, Tween> tDic = [];
    /// <summary>Runs after every hit taken.</summary>
    public EventList takeDamageSkill = new();
    [Hidden] public bool canThunder;
    /// <summary>Buffs at work, in the order they came; one of a kind.</summary>
    [Hidden] public List<AdditionInfo> buffs = [];
    /// <summary>Seconds between two hits that count.</summary>
    public float injuredCd;
    /// <summary>Factors on element damage: 1 takes it all, 0 none.</summary>
    [Hidden] public float posion_defense = 1, fire_defense = 1, thunder_defense = 1, ice_defense = 1;
    public ScriptVersion skillSystemVersion;
    public bool canBreakBarrier;
    /// <summary>Bonuses by kind, one entry for each source.</summary>
    [Hidden] public Dictionary<string, List<float>> buffRateListDic = [];
    [Hidden] public Dictionary<string, List<int>> buffValueListDic = [];
    // Made anew each frame from the buffs.
    [Hidden] public int tempSpeed;
    [Hidden] public float tempSpeedScale = 1, animSpeed = 1;
    /// <summary>Off while something holds the fighter in its state.</summary>
    [Hidden] public bool canChangeStatus = true;
    [Hidden] public ModelInfo modelInfo;

    // The one slow in force. Hero and enemies work it into their speed.
    protected SpeedDownInfo _speedDownInfo;

    // What the run's skills and props are worth; nothing without their rows.
    protected static bool Has(Skill_Type skill) => SkillManager.instance.IsHaveSkill(skill);
    protected static float Basis(Skill_Type skill) => SkillTableInfo.Of(skill)?.basis ?? 0;
    protected static int Effect(Skill_Type skill) => SkillTableInfo.Of(skill)?.effect ?? 0;
    protected static float Basis(Prop_Item prop) => PropInfo.Of(prop)?.basis ?? 0;
    protected static int Effect(Prop_Item prop) => PropInfo.Of(prop)?.effect ?? 0;

    /// <summary>Places beside each other, one apart, the middle first.</summary>
    public static float[] Offset(int count) {
        var places = new float[count];
        for (int i = 0; i < count; i++) {
            float far = count % 2 == 0 ? i / 2 + 0.5f : (i + 1) / 2;
            places[i] = i % 2 == 0 ? -far : far;
        }
        return places;
    }

    // Hooks that hero and enemies fill.
    public virtual void DoAttack() { }
    public virtual void DeadAfter() { }
    public virtual void Resurgence() { }
    public virtual int GetAttack() => 0;
    public virtual void DoPlayAttack(int i) { }
    public virtual void UpdateMoveSpeed() { }
    public virtual void UpdateCharacterDamage() { }
    public virtual void IceEffect(bool isIce) { }
    public virtual void Freeze(float duration) { }
    public virtual void Chaos(float duration) { }
}
