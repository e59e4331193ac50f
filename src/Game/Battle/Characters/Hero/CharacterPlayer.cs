namespace Lanternwood.Game;

/// <summary>The hero of a run. What the files beside this one share.</summary>
public sealed partial class CharacterPlayer : CharacterBase {
    [Authored] public PlayerRole playerRole;
    public UserDataInfo userData = null!;
    public int baseMaxHp;
    public float maxAtkCd = 0.2f, lookDiamondRote;
    public RoleDataInfo roleDataInfo = null!;
    /// <summary>Attacks in this room.</summary>
    public int atkCount;
    public float headShotRate, killRate;
    public int currentLevel = 1, lastLevel, maxEpLevel = 10;
    public float levelEp, currentEp, Ep;
    public int currentCoin, currentDiamond, stoneDropNum, medalDropNum, killNum, killBossNum, eliteLevelNum;
    /// <summary>Seconds of this run.</summary>
    public long gameTime;
    public float lastTime;
    public List<EquipItemInfo> equipItemList = [];
    public List<EquipPart> equipPartList = [];
    public CharacterEnemy? enemyTarget, lastTarget;
    public Vector3 targetPot;
    public float lastAtkTime;
    /// <summary>From the hero to the camera, into the room.</summary>
    [Authored] public float cameraOffset;
    public Dictionary<EquipEffect, EffectNum> entryDic = [];
    public int levelUpReplyHp, atkValueUpOnEnter;
    public float critMuitUpOnEnter, addShieldOnEnter;
    public int atkValueUpOnKill, curLevelKillNum;
    public float critDamageUpWhenLowHp;
    public int def, def_bullet, def_collision, tenacity_boss, beatBack = 5000;
    public IntValue atkBonus_ground, atkBonus_fly;
    public float atkBonus_boss = 1, exp_addition = 1, coin_addition = 1;
    public float posion_addition = 1, fire_addition = 1, thunder_addition = 1, ice_addition = 1, goodHeartReplyHp = 1;
    /// <summary>What lies on the floor flies to the hero.</summary>
    public bool isCoinFly;
    /// <summary>Shown while the hero is charged.</summary>
    [Authored] public Node? powerStorageSymbol;
    public float powerStorageTime = -1;
    [Authored] public Node? atkRangeGo;
    [Authored] public Template? prankBulletPrb;
    public bool lastAtkMiss;
    public Node? point;
    /// <summary>In place of an attack right after a walk.</summary>
    [Authored] public EventList moveSkill = new();
    /// <summary>What the numbered events of the attack clips do.</summary>
    [Authored] public List<EventList> attackSkill = [], otherEvents = [];
    public Vector3 lockPot;
    public bool isEnergyShoot;
    public int focusShootCount;
    public FSMPlayerController FSM = null!;
    /// <summary>What the needle curse does to a walker.</summary>
    public Tween seqNeedle;
    [Authored] public int[] attackClips = [];
    [Authored] public int specialAttackClip;
    public int curPlayClip;
    /// <summary>An attack may begin.</summary>
    public bool canBeAtk;
    public bool remoteAtkTarget;
    public Dictionary<Template, DamageScaleAndDuration> otherExplosion = [];
    public List<Template> otherExplosionKey = [];
    /// <summary>Runs with every volley.</summary>
    public List<Action> onFireAttack = [];
    public List<ElementAttribute> bulletAttribute = [];
    public float penetratScale;
    public int bulletLayer;
    [Authored] public List<SkillClip> skillClips = [];
    public Dictionary<Skill_Type, int> skillClipsDic = [];
    public Dictionary<FSMCardsStatus, AdditionInfo> selectCardsDic = [];
    public FSMCardController? cardController;
    /// <summary>0 in a challenge, where nothing counts that was gained before.</summary>
    public int isChallengeValue = 1;
    public float curRageValue, maxRageValue, addRageMult, rotateAttackExpendMult, rotateAttackDamageUnit, rageSkillExpendMult, sprintSpeed;
    public bool isInRage, isRotate, isSprint;
    public float skillDamageMult = 1, atkDamageMult = 1;
    public Node? swords;
    /// <summary>Runs at the end of this attack.</summary>
    public Action? nextAtkEndEvent;
    /// <summary>Shows a child where it could leap.</summary>
    public Line? aliceLine;
}
