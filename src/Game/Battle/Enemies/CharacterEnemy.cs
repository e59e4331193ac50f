using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

/// <summary>
/// An enemy. Its row says how strong it is and how often it does what; its template says what that is: event lists, or timed
/// scripts, that call the patterns in the files beside this one.
/// </summary>
public sealed partial class CharacterEnemy : CharacterBase {
    public CharacterPlayer? targetPlayer;
    public float lastAtkTime;
    public MoverBase? mover;
    public bool isAtking;
    /// <summary>The ring under the hero's target.</summary>
    public Node? helo;
    public EnemyMove_Type posType;
    public HitType hitType;
    public bool isSprint;
    /// <summary>Its row, set before its first frame.</summary>
    public EnemyData data = null!;
    public Tween moveT;
    public bool isStrike;
    public int frontAtk, slopeAtk, sideAtk, behindAtk, behindSlopeAtk;
    public List<Line> lrs = [];
    /// <summary>Walls its bullets bounce off.</summary>
    [Authored] public int catapult;
    /// <summary>It turns so that its muzzle points at the hero, not its middle.</summary>
    [Authored] public bool isOffsetToMuzzle;
    public int continuousAtk;
    public bool isAim;
    /// <summary>How often the running attack is played again, and how often it was.</summary>
    public int animContinuousAtk, curAnimContinuousAtk;
    /// <summary>The running attack: its number, or its script. -1 if none could be chosen.</summary>
    public int currentSkillId;
    public int curComboId;
    /// <summary>Stands where it is.</summary>
    [Authored] public bool isFixed;
    public FSMAIController FSMAI = null!;
    public List<Floor> floors = [];
    public float spawnTime;
    /// <summary>The attacks still to come in this combo.</summary>
    public List<int> doSkillList = [];
    public float[] lastSkillTime = [];
    /// <summary>Attacks, from 0, that go before any choice.</summary>
    public List<int> mustTodoSkillList = [];
    public bool isFristHurtByAttack;
    /// <summary>Runs once when the enemy has its stats.</summary>
    public Action? onEnemyInitEnd;
    public AutoSkills? autoSkills;
    public bool isDuration;
    public List<DamageInfo> takeDamageLogs = [];
    public bool isInAtkCatapultSprint;
    public List<int> weight = [];
    /// <summary>What the clips' numbered attack events do.</summary>
    [Authored] public List<EventList> skills = [];
    [Authored] public int[] moveWeight = [];
    [Authored] public List<EventList> moves = [];
    public int currentMoveId;
    public AttackExtras extras = new();
    public bool callOnHit;
    [Authored] public List<HpTriggerEvent> hpTriggerEventInfos = [];
    [Authored] public AngerToSpeedInfo angerToSpeedInfo;
    public List<Line> lasers = [];
    public int nextMovePos = 1;
    public float skillMoveSpeed;
    /// <summary>The hero may aim at it.</summary>
    public bool canSelect = true;
    public Node? sprintGo;
    /// <summary>One of several that its own kind split into; it does not do so again.</summary>
    public bool isCopy;

    protected override void OnCreated() {
        base.OnCreated();
        autoSkills = Node.Get<AutoSkills>();
        FindPlayer();
        hpPrb = Templates.Load("Prefab/EnemyHP");
        Init();
        spawnTime = Time.Now;
    }

    protected override void OnStart() {
        hpController?.SetHPBarEnable(data.type != EnemyType.Boss || data.bosshp == 1);
        hpController?.proImg.Picture = Pictures.Load(data.Id.ToString()[0] == '9' ? "UIIcon/Image/guaiwu_hp_2" : "UIIcon/Image/game_hp_2");
        EnemyInit();
    }

    /// <summary>Takes its stats from its row, by the mode of the run.</summary>
    public void EnemyInit() {
        atkCd = data.atkInterval / 1000;
        SetStrength();
        currentHp = maxHp;
        speed = data.speed;
        hitType = data.behit;
        weight = data.skillRate;
        posType = data.moveType;
        lastSkillTime = [.. data.skillCD.Select(static _ => Time.Never)];
        if (isFixed) speed = rotateSpeed = 0;
        canThunder = true;
        FSMAI = Node.Add<FSMAIController>();
        if (data.ai is [var idle, var move, var attack, var attackChance, var moveChance, ..])
            FSMAI.AIInit(idle, move, attack, attackChance, moveChance);
        damageValueInfo.finalValue = damageValueInfo.baseValue;
        isAtking = false;
        helo = ParticleManager.PlayParticle_EnemySelf(NpcEffectType.Locked, Node);
        helo?.Active = false;
        lastAtkTime = Time.Never;
        SetMover();
        if (hpTriggerEventInfos.Count > 0) takeDamageSkill.Add(CheckHpTriggers);
        onEnemyInitEnd?.Invoke();
        onEnemyInitEnd = null;
        if (Has(Prop_Item.缩小)) currentHp = Space.Round((1 - Basis(Prop_Item.缩小)) * maxHp);
        if (Has(Prop_Item.虚弱)) damageValueInfo.baseValue = Space.Round((1 - Basis(Prop_Item.虚弱)) * damageValueInfo.baseValue);
        // Curses and props may have changed its stats.
        UpdateCharacterDamage();
        SetHp(currentHp);
        UpdateThorns();
    }

    private void SetStrength() {
        var level = LevelManager.instance;
        if (!level.IsEndless || GameManager.instance.curLevelFloor is { isGuide: true }) {
            maxHp = data.hp;
            damageValueInfo.baseValue = data.atk;
            return;
        }
        var (atk, hp) = EndlessManager.GetBaseData(level.Level);
        maxHp = (int)(data.endlessHp * hp);
        damageValueInfo.baseValue = (int)(data.endlessAtk * atk);
    }

    private void SetMover() {
        if (posType == EnemyMove_Type.Fly) {
            Node.Layer = BattleLayers.Fly;
            mover = Node.Add<MoverFly>();
        }
        else if (posType == EnemyMove_Type.Ground) {
            Node.Layer = BattleLayers.Enemy;
            mover = Node.Add<MoverGround>();
        }
        mover?.MoverInit(speed, rotateSpeed, ExTools.HasMethodByList(moves, nameof(FollowMove)) is not null);
    }

    public override void UpdateCharacterDamage() =>
        damageValueInfo.finalValue = Space.Round((1 + GetRateByKey("Damage")) * damageValueInfo.baseValue);

    public override void UpdateMoveSpeed() {
        if (!mover.Alive()) return;
        float slowed = speed;
        if (_speedDownInfo.from is { Gone: false, ActiveInTree: true }) {
            float share = data.type switch { EnemyType.Boss => 0.4f, EnemyType.Heavy => 0.8f, _ => 1 };
            slowed -= share * MathF.Max(_speedDownInfo.speedDown, _speedDownInfo.speedDownScale * speed);
        }
        if (Has(Skill_Type.BLIGHT_AURA)) slowed -= Effect(Skill_Type.BLIGHT_AURA);
        if (Has(Prop_Item.枯萎光环小)) slowed -= Effect(Prop_Item.枯萎光环小);
        // Slows never take it below 1 unit a second.
        float least = speed > 0 ? MathF.Min(speed, 1) : 0;
        mover.SpeedChange(MathF.Max(least, tempSpeedScale * (slowed - tempSpeed)), rotateSpeed);
    }

    /// <summary>Shows or hides the mark of a possible leap.</summary>
    public void CanJump(bool canJump) {
        if (hpController?.jumpIcom is not { } icon) return;
        Tweens.Kill(icon.Node);
        hpController.ShowCanJumpAni(canJump);
        if (canJump) icon.Alpha = 1;
    }

    public bool CanJump() => hpController?.jumpIcom is { Node.ActiveInTree: true };

    /// <summary>The mark fades within a second.</summary>
    public void CanJumpAway() {
        if (!CanJump() || hpController!.jumpIcom is not { Alpha: >= 1 } icon) return;
        Tween fade = default;
        // Bound to the icon, so that showing the mark again kills the fade.
        fade = Tween.Timer(icon.Node, float.PositiveInfinity).OnUpdate(() => {
            if (icon.Alpha <= 0) fade.Kill();
            else icon.Alpha -= Time.Delta;
        }).OnKill(() => {
            if (!Gone) hpController.ShowCanJumpAni(false);
        });
    }

    protected override (float Walk, float AnimationScale) IceSlow => data.type == EnemyType.Boss ? (0.2f, 0.8f) : (0.5f, 0.5f);
}
