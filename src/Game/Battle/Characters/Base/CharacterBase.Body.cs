namespace Lanternwood.Game;

// Set-up, the model, and being pushed around.
partial class CharacterBase {
    private const float KnockBackTime = 0.3f;

    /// <summary>Makes the fighter ready to fight. A second time it starts anew with what it has.</summary>
    public virtual void Init() {
        buffRateListDic = new() { ["Crit"] = [], ["Damage"] = [], ["Thorns"] = [], ["CritMuit"] = [] };
        buffValueListDic = new() { ["AtkValueUp"] = [] };
        if (!hpBarBind.Alive()) {
            hpBarBind = new Node("HpAndDamageRoot").Add<UIBind>();
            if (hpPrb is not null) hpController = hpBarBind.AutoSetParentByPrb(hpPrb).Get<HpControl>();
        }
        model = Node.Find("model");
        if (model is null) LogMissing("model");
        RefreshModelInfo();
        rig = Node.Get<Body>() ?? AddMissing<Body>();
        collider = Node.Get<Collider>() ?? AddMissing<CapsuleCollider>();
        if (!muzzle.Alive()) {
            LogMissing("muzzle");
            muzzle = Node;
        }
        smoke = Node.Find("Smoke");
        isDead = false;
        currentHp = maxHp;
        model?.GetOrAdd<AnimController>();
        collider.Enabled = true;
        hpBarBind.SetRectEnable(true);
        InjureTimeDicInit();
        tDic = [];
        buffs = [];
    }

    private void LogMissing(string what) => Log.Error($"{Node.Source}: {Node.Name} has no {what}");

    private T AddMissing<T>() where T : Component, new() {
        LogMissing(typeof(T).Name);
        return Node.Add<T>();
    }

    private void InjureTimeDicInit() {
        foreach (string kind in (ReadOnlySpan<string>)["FIRE", "THUNDER", "ICE", "NULL", "POISON", HitTime]) injureTime[kind] = Time.Never;
        // The seconds spent on ice so far.
        injureTime[IceTime] = 0;
    }

    /// <summary>Measures the model, and puts the bar over its head.</summary>
    public virtual void RefreshModelInfo() {
        mesh = model?.GetBelow<ModelView>(inactive: true);
        if (mesh is null) return;
        var (min, max) = mesh.Bounds;
        modelInfo.center = new(0, (min.Y + max.Y) / 2 - Node.Position.Y, 0);
        modelInfo.head = modelInfo.center + new Vector3(0, (max.Y - min.Y) / 2, 0);
        modelInfo.warpUpSize = MathF.Min(max.X - min.X, max.Z - min.Z);
        if (!hpBarBind.Alive()) return;
        hpBarBind.Node.SetParent(Node, keepWorld: false);
        hpBarBind.Node.LocalPosition = modelInfo.head;
    }

    protected override void OnFrame() {
        float before = animSpeed;
        base.OnFrame();
        // Another clip may have taken the place of the death clip: trigger it again.
        if (isDead && !keepsBody && anim is not null && anim.Current().Name is not ("Dead" or "Explode")) anim.SetTrigger("IsDead");
        CheckIceAreas();
        CollectModifiers();
        RefreshPersistentBuff();
        UpdateTint();
        UpdateMoveSpeed();
        if (animSpeed != before) SetAnimSpeedScale(animSpeed);
    }

    protected override void OnStep() => DecayShield();

    protected override void OnContactBegin(in Contact contact) {
        rig.Stop();
        if (canBreakBarrier && contact.Node.Layer == BattleLayers.Brrier) BreakAfterContact(contact.Node);
    }

    /// <summary>After the step: until then the fighter's other parts are still told what he ran into.</summary>
    private void BreakAfterContact(Node box) => Tween.Timer(UntilGone, 0).OnComplete(() => {
        if (!box.Gone) LevelFloor.instance.BreakBox(box);
    });

    protected override void OnContactEnd(in Contact contact) => rig.Stop();

    protected override void OnDestroyed() {
        Tweens.Kill(UntilStopped);
        Tweens.Kill(UntilGone);
    }

    public virtual void BeatBack(Vector3 force) {
        rig.Push(force);
        Tween.Timer(UntilStopped, KnockBackTime).OnKill(rig.Stop);
    }

    // Scripts slow down with their fighter; clips that triggers start need no more than the clip.
    public override void SetAnimSpeedScale(float scale) {
        if (skillSystemVersion == ScriptVersion.Beta) base.SetAnimSpeedScale(scale);
        else anim?.Speed = scale;
    }

    public virtual void DoSetWalk(bool isWalk) {
        if (skillSystemVersion == ScriptVersion.Beta) anim?.Play(isWalk ? "Walk" : "Idle");
        else anim?.SetBool("IsWalk", isWalk);
        SetSmokeShow(isWalk);
    }

    /// <summary>Starts a move's own clip, in a time if one is given.</summary>
    public virtual void DoPlayWalk(int i, float time) {
        if (anim is null) return;
        string clip = $"Move{i + 1}";
        if (time > 0) {
            float length = anim.LengthOf(clip);
            if (length == 0) return;
            anim.SetFloat($"MoveSpd{i + 1}", length / time);
        }
        anim.SetTrigger(clip);
    }

    public virtual void DoSetDead() {
        if (anim is null) return;
        // A death trigger that is still set would play right after the revival.
        if (!isDead) anim.ResetTrigger("IsDead");
        anim.SetTrigger(isDead ? "IsDead" : "Resurgence");
    }

    public void SetSmokeShow(bool show) {
        if (smoke.Alive()) smoke.Active = show;
    }

    public List<CharacterEnemy> FindAroundEnemy(float dic) {
        EnemyManager.instance.FindEnemy();
        return EnemyManager.instance.enemyList.FindAll(e => e != this && Vector3.Distance(e.Node.Position, Node.Position) < dic);
    }

    /// <summary>Takes a slow if it is stronger than the one in force, or that one's source has gone.</summary>
    public bool TrySetSpeedDown(SpeedDownInfo speedDownInfo) {
        if (_speedDownInfo.from is { Gone: false, ActiveInTree: true } && Strength(_speedDownInfo) >= Strength(speedDownInfo)) return false;
        _speedDownInfo = speedDownInfo;
        return true;

        float Strength(in SpeedDownInfo slow) => MathF.Max(slow.speedDown, slow.speedDownScale * speed);
    }

    public bool TryClearSpeedDown(Node from) {
        if (_speedDownInfo.from != from) return false;
        _speedDownInfo = default;
        return true;
    }

    /// <summary>Fits an effect to the fighter's size, and puts it where it belongs.</summary>
    public void SetParticleSizeByBase(Node particle, float particleMaxAxis, ParticlePosType posType) {
        ExTools.SetParticleSize(particle, particleMaxAxis > 0 ? MathF.Max(1, modelInfo.warpUpSize / particleMaxAxis) : 1);
        particle.LocalPosition = posType switch {
            ParticlePosType.Center => modelInfo.center,
            ParticlePosType.Head => modelInfo.head,
            _ => new(0, 0.1f, 0),
        };
    }
}
