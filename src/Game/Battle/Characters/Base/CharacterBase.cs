namespace Lanternwood.Game;

/// <summary>
/// Everyone who fights: health, shield, hits, buffs. This file holds what all of it shares; the rest lies beside it, one file
/// a concern. Values come in pairs: the base, and the one in force after buffs.
/// </summary>
public abstract partial class CharacterBase : SkillTimer {
    public const uint EnemyMask = 1u << BattleLayers.Enemy | 1u << BattleLayers.Fly;

    /// <summary>When something last hurt the fighter, by kind.</summary>
    public Dictionary<string, float> injureTime = [];
    public int currentHp;
    /// <summary>Lives left after this one.</summary>
    public int additionalNum;
    public HpControl? hpController;
    public Template? hpPrb;
    public bool isDead;
    /// <summary>Dead, but its body is still needed: no death clip plays.</summary>
    protected bool keepsBody;
    public UIBind? hpBarBind;
    [Authored] public Node? muzzle;
    [Authored] public Template? bulletPrb;
    public float speed;
    public int maxHp = 100;
    [Authored] public Value<float> atkDis;
    [Authored] public float bulletSpeed = 20;
    public Value<int> damageValueInfo;
    /// <summary>Degrees a second.</summary>
    [Authored] public float rotateSpeed = 180;
    /// <summary>Hits that will be blocked.</summary>
    public int injureProtect;
    /// <summary>Attacks that will be critical.</summary>
    public int sureCrit;
    public float dodge;
    public float replyHpOnDodged;
    public Value<float> critRate;
    public bool isDodge;
    /// <summary>Share of every hit that does nothing.</summary>
    public float tenacity;
    /// <summary>Share of a hit that goes back.</summary>
    public Value<float> thorns;
    /// <summary>Share of dealt damage that heals.</summary>
    public float suckBlood;
    public float atkCd = 5;
    public float critMult = 2;
    /// <summary>Survives one deadly hit.</summary>
    public bool againstDeath = true;
    public bool isUnMove, isWalk;
    public Node? smoke, model;
    public ModelView? mesh;
    public SoundSource? walkAu;
    public Body rig = null!;
    public Collider collider = null!;
    public Dictionary<string, Tween> tDic = [];
    /// <summary>Runs after every hit taken.</summary>
    [Authored] public EventList takeDamageSkill = new();
    public bool canThunder;
    /// <summary>Buffs at work, in the order they came; one of a kind.</summary>
    public List<AdditionInfo> buffs = [];
    /// <summary>Seconds between two hits that count.</summary>
    public float injuredCd;
    /// <summary>Factors on element damage: 1 takes it all, 0 none.</summary>
    public float posion_defense = 1, fire_defense = 1, thunder_defense = 1, ice_defense = 1;
    [Authored] public ScriptVersion skillSystemVersion;
    [Authored] public bool canBreakBarrier;
    /// <summary>Bonuses by kind, one entry for each source.</summary>
    public Dictionary<string, List<float>> buffRateListDic = [];
    public Dictionary<string, List<int>> buffValueListDic = [];
    // Made anew each frame from the buffs.
    public int tempSpeed;
    public float tempSpeedScale = 1, animSpeed = 1;
    /// <summary>Off while something holds the fighter in its state.</summary>
    public bool canChangeStatus = true;
    public ModelInfo modelInfo;

    // The one slow in force. Hero and enemies work it into their speed.
    protected SpeedDownInfo _speedDownInfo;

    /// <summary>
    /// Owner of the tweens that end when an enemy is stopped: by a stun, ice, confusion or its death. Whatever moves its node, such as
    /// <see cref="Tween.Position(Node, Vector3, float)"/>, has this owner by itself. Nothing stops the hero.
    /// </summary>
    public object UntilStopped => Node;
    /// <summary>Owner of the tweens that go on until the fighter is removed.</summary>
    public object UntilGone => this;

    /// <summary>The enemies that a fan of <paramref name="precision"/> + 1 rays around his facing touches, each once.</summary>
    public List<CharacterBase> EnemiesInFan(Vector3 origin, float halfAngle, float radius, int precision) {
        var enemies = new List<CharacterBase>();
        foreach (var found in ExTools.SectorRayCast(precision, EnemyMask, origin, Node.Rotation, halfAngle, radius)) {
            if (found.Node.Get<CharacterBase>() is { } enemy) enemies.Add(enemy);
        }
        return enemies;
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
