namespace Lanternwood.Game;

/// <summary>The hero of a run: what all five have in common. What only one of them has is in his <see cref="HeroKit"/>.</summary>
public sealed partial class CharacterPlayer : CharacterBase {
    [Authored] public PlayerRole playerRole;
    /// <summary>From the hero to the camera, into the room.</summary>
    [Authored] public float cameraOffset;
    /// <summary>Shown while the hero is charged.</summary>
    [Authored] public Node? powerStorageSymbol;
    /// <summary>In place of an attack right after a walk.</summary>
    [Authored] public EventList moveSkill = new();
    /// <summary>What the numbered events of the attack clips do.</summary>
    [Authored] public List<EventList> attackSkill = [], otherEvents = [];
    /// <summary>Numbers of the clips that take turns.</summary>
    [Authored] public int[] attackClips = [];
    /// <summary>Number of the clip for a critical hit.</summary>
    [Authored] public int specialAttackClip;
    [Authored] public List<SkillClip> skillClips = [];

    public HeroKit kit = null!;
    public FSMPlayerController FSM = null!;
    /// <summary>The arrow at his feet while he walks.</summary>
    public Node? point;
    /// <summary>Holds the swords and hammers that circle him.</summary>
    public Node? swords;

    // What he brings into the run.
    public UserDataInfo userData = null!;
    public RoleDataInfo roleDataInfo = null!;
    /// <summary>Sums of the affixes of all worn equipment.</summary>
    public Dictionary<EquipEffect, EffectNum> entryDic = [];
    /// <summary>0 in a challenge, where talents and growth do not count; else 1.</summary>
    public int isChallengeValue = 1;

    // His figures.
    public int baseMaxHp;
    /// <summary>The shortest attack interval, in seconds.</summary>
    public float maxAtkCd = 0.2f;
    public float headShotRate, killRate, lookDiamondRote;
    public int def, def_bullet, def_collision, tenacity_boss;
    /// <summary>Knock-back force of his hits.</summary>
    public int beatBack = 5000;
    public IntValue atkBonus_ground, atkBonus_fly;
    public float atkBonus_boss = 1;
    public float skillDamageMult = 1, atkDamageMult = 1;
    public float exp_addition = 1, coin_addition = 1;
    public float posion_addition = 1, fire_addition = 1, thunder_addition = 1, ice_addition = 1;
    /// <summary>Factor on every heal.</summary>
    public float goodHeartReplyHp = 1;
    public int levelUpReplyHp, atkValueUpOnEnter, atkValueUpOnKill;
    public float critMuitUpOnEnter, addShieldOnEnter, critDamageUpWhenLowHp;

    // What he has gained in the run.
    public int currentLevel = 1;
    /// <summary>The level up to which skills were chosen.</summary>
    public int lastLevel;
    public int maxEpLevel = 10;
    /// <summary>A level was gained and its skill not yet chosen.</summary>
    public bool isLevelUp;
    /// <summary>Experience: needed for the next level, gathered towards it, and gained in all.</summary>
    public float levelEp, currentEp, Ep;
    public int killNum, killBossNum, curLevelKillNum;
    /// <summary>Seconds of this run.</summary>
    public long gameTime;
    /// <summary>When <see cref="gameTime"/> was last counted up.</summary>
    public float lastTime;
    /// <summary>The drops of the room are flying to him.</summary>
    public bool isCoinFly;

    // His attacks.
    public CharacterEnemy? enemyTarget, lastTarget;
    /// <summary>Where the target stood when it was chosen.</summary>
    public Vector3 targetPot;
    /// <summary>An attack may begin.</summary>
    public bool canBeAtk;
    /// <summary>Attacks in this room.</summary>
    public int atkCount;
    public int curPlayClip;
    public float lastAtkTime;
    public bool lastAtkMiss;
    /// <summary>Seconds without an attack after which he is charged; -1 for never.</summary>
    public float powerStorageTime = -1;
    public Dictionary<Skill_Type, int> skillClipsDic = [];
    /// <summary>Runs once, at the end of this attack.</summary>
    public Action? nextAtkEndEvent;
    /// <summary>The repeating check of the needle curse.</summary>
    public Tween seqNeedle;

    // His shots.
    public bool isEnergyShoot;
    public int focusShootCount;
    /// <summary>Runs with every volley.</summary>
    public List<Action> onFireAttack = [];
    public List<ElementAttribute> bulletAttribute = [];
    public float penetratScale;
    public int bulletLayer;
}
