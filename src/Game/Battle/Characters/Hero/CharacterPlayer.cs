namespace Lanternwood.Game;

/// <summary>The hero of a run. What the files beside this one share.</summary>
public sealed partial class CharacterPlayer : CharacterBase {
    public PlayerRole playerRole;
    [Hidden] public UserDataInfo userData = null!;
    [Hidden] public int baseMaxHp;
    [Hidden] public float maxAtkCd = 0.2f, lookDiamondRote;
    [Hidden] public RoleDataInfo roleDataInfo = null!;
    /// <summary>Attacks in this room.</summary>
    [Hidden] public int atkCount;
    [Hidden] public float headShotRate, killRate;
    [Hidden] public int currentLevel = 1, lastLevel, maxEpLevel = 10;
    [Hidden] public float levelEp, currentEp, Ep;
    [Hidden] public int currentCoin, currentDiamond, stoneDropNum, medalDropNum, killNum, killBossNum, eliteLevelNum;
    /// <summary>Seconds of this run.</summary>
    [Hidden] public long gameTime;
    [Hidden] public float lastTime;
    [Hidden] public List<EquipItemInfo> equipItemList = [];
    [Hidden] public List<EquipPart> equipPartList = [];
    [Hidden] public CharacterEnemy? enemyTarget, lastTarget;
    [Hidden] public Vector3 targetPot;
    [Hidden] public float lastAtkTime;
    /// <summary>From the hero to the camera, into the room.</summary>
    public float cameraOffset;
    [Hidden] public Dictionary<EquipEffect, EffectNum> entryDic = [];
    [Hidden] public int levelUpReplyHp, atkValueUpOnEnter;
    [Hidden] public float critMuitUpOnEnter, addShieldOnEnter;
    [Hidden] public int atkValueUpOnKill, curLevelKillNum;
    [Hidden] public float critDamageUpWhenLowHp;
    [Hidden] public int def, def_bullet, def_collision, tenacity_boss, beatBack = 5000;
    [Hidden] public IntValue atkBonus_ground, atkBonus_fly;
    [Hidden] public float atkBonus_boss = 1, exp_addition = 1, coin_addition = 1;
    [Hidden] public float posion_addition = 1, fire_addition = 1, thunder_addition = 1, ice_addition = 1, goodHeartReplyHp = 1;
    /// <summary>What lies on the floor flies to the hero.</summary>
    [Hidden] public bool isCoinFly;
    /// <summary>Shown while the hero is charged.</summary>
    public Node? powerStorageSymbol;
    [Hidden] public float powerStorageTime = -1;
    public Node? atkRangeGo;
    public Template? prankBulletPrb;
    [Hidden] public bool lastAtkMiss;
    [Hidden] public Node? point;
    /// <summary>In place of an attack right after a walk.</summary>
    public EventList moveSkill = new();
    /// <summary>What the numbered events of the attack clips do.</summary>
    public List<EventList> attackSkill = [], otherEvents = [];
    [Hidden] public Vector3 lockPot;
    [Hidden] public bool isEnergyShoot;
    [Hidden] public int focusShootCount;
    [Hidden] public FSMPlayerController FSM = null!;
    /// <summary>What the needle curse does to a walker.</summary>
    [Hidden] public Tween seqNeedle;
    public int[] attackClips = [];
    public int specialAttackClip;
    [Hidden] public int curPlayClip;
    /// <summary>An attack may begin.</summary>
    [Hidden] public bool canBeAtk;
    [Hidden] public bool remoteAtkTarget;
    [Hidden] public Dictionary<Template, DamageScaleAndDuration> otherExplosion = [];
    [Hidden] public List<Template> otherExplosionKey = [];
    /// <summary>Runs with every volley.</summary>
    [Hidden] public List<Action> onFireAttack = [];
    [Hidden] public List<ElementAttribute> bulletAttribute = [];
    [Hidden] public float penetratScale;
    [Hidden] public int bulletLayer;
    public List<SkillClip> skillClips = [];
    [Hidden] public Dictionary<Skill_Type, int> skillClipsDic = [];
    [Hidden] public Dictionary<FSMCardsStatus, AdditionInfo> selectCardsDic = [];
    [Hidden] public FSMCardController? cardController;
    /// <summary>0 in a challenge, where nothing counts that was gained before.</summary>
    [Hidden] public int isChallengeValue = 1;
    [Hidden] public float curRageValue, maxRageValue, addRageMult, rotateAttackExpendMult, rotateAttackDamageUnit, rageSkillExpendMult, sprintSpeed;
    [Hidden] public bool isInRage, isRotate, isSprint;
    [Hidden] public float skillDamageMult = 1, atkDamageMult = 1;
    [Hidden] public Node? swords;
    /// <summary>Runs at the end of this attack.</summary>
    [Hidden] public Action? nextAtkEndEvent;
    /// <summary>Shows a child where it could leap.</summary>
    [Hidden] public Line? aliceLine;
}
