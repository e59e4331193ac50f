namespace Lanternwood.Game;

/// <summary>An enemy. What the files beside this one share.</summary>
public sealed partial class CharacterEnemy : CharacterBase {
    [Hidden] public CharacterPlayer? targetPlayer;
    [Hidden] public float lastAtkTime;
    public MoverBase? mover;
    [Hidden] public bool isAtking;
    /// <summary>The ring under the hero's target.</summary>
    [Hidden] public Node? helo;
    [Hidden] public EnemyMove_Type posType;
    [Hidden] public HitType hitType;
    [Hidden] public bool isSprint;
    /// <summary>Its row, set before its first frame.</summary>
    [Hidden] public EnemyData data = null!;
    [Hidden] public Tween moveT;
    [Hidden] public bool isStrike;
    [Hidden] public int frontAtk, slopeAtk, sideAtk, behindAtk, behindSlopeAtk;
    [Hidden] public List<Line> lrs = [];
    /// <summary>Walls its bullets bounce off.</summary>
    public int catapult;
    public bool isOffsetToMuzzle;
    [Hidden] public int continuousAtk;
    [Hidden] public bool isAim;
    [Hidden] public int animContinuousAtk, curAnimContinuousAtk, currentSkillId, curComboId;
    /// <summary>Stands where it is.</summary>
    public bool isFixed;
    [Hidden] public FSMAIController FSMAI = null!;
    [Hidden] public List<Floor> floors = [];
    [Hidden] public float spawnTime;
    [Hidden] public List<int> doSkillList = [];
    [Hidden] public float[] lastSkillTime = [];
    [Hidden] public List<int> mustTodoSkillList = [];
    [Hidden] public BulletSplitInfo tempSplitInfo;
    [Hidden] public bool isFristHurtByAttack;
    /// <summary>Runs once when the enemy knows its figures.</summary>
    [Hidden] public Action? onEnemyInitEnd;
    [Hidden] public AutoSkills? autoSkills;
    [Hidden] public bool isDuration;
    [Hidden] public List<DamageInfo> takeDamageLogs = [];
    [Hidden] public float tempLifeTime = -1;
    [Hidden] public bool isInAtkCatapultSprint;
    [Hidden] public List<int> weight = [];
    public List<EventList> skills = [];
    public int[] moveWeight = [];
    public List<EventList> moves = [];
    [Hidden] public int currentMoveId;
    [Hidden] public TempOnHitEvent tempOnHitEvent;
    [Hidden] public bool callOnHit;
    [Hidden] public AdditionInfo? tempAddition;
    [Hidden] public BulletFollowInfo tempBulletFollowInfo;
    public List<HpTriggerEvent> hpTriggerEventInfos = [];
    public AngerToSpeedInfo angerToSpeedInfo;
    [Hidden] public List<Line> lasers = [];
    [Hidden] public int nextMovePos = 1;
    [Hidden] public float skillMoveSpeed;
    /// <summary>The hero may aim at it.</summary>
    [Hidden] public bool canSelect = true;
    [Hidden] public Node? sprintGo;

    /// <summary>The hero it fights.</summary>
    [Hidden] public CharacterPlayer? TargetPlayer { get => targetPlayer; set => targetPlayer = value; }

    public void Stop() { }
    public void IdleEvent() { }
    public void MoveEvent() { }
    public void BeAtkEvent() { }
    /// <summary>Shows or hides the mark of a possible leap.</summary>
    public void CanJump(bool canJump) { }
    public bool CanJump() => false;
    public void CanJumpAway() { }
    [Pattern] public void DoSkill(int i) { }
    [Pattern] public void DoMove(int i) { }
}
