using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

// The frame step, walking, and the choice of a target.
partial class CharacterPlayer {
    private const float StickDeadZone = 0.02f;
    /// <summary>Seconds in which both feet come down in the walking sound.</summary>
    private const float SoundStride = 0.36f;

    protected override void OnCreated() {
        base.OnCreated();
        skillClipsDic = skillClips.ToDictionary(static s => s.skill, static s => s.clip);
        kit = Get<HeroKit>() ?? throw new InvalidDataException($"{Node.Source}: a hero needs a kit");
        PlayerInit();
        focusShootCount = 0;
        isEnergyShoot = false;
        enemyTarget = null;
        lastAtkTime = Time.Never;
        lastTime = Time.Now;
        point = Node.Find("Point");
        FSM = Node.GetOrAdd<FSMPlayerController>();
        canBeAtk = true;
    }

    protected override void OnStart() {
        if (Camera.Main is { Node: var camera }) camera.Position = camera.Position with { Z = Node.Position.Z + cameraOffset };
    }

    protected override void OnFrame() {
        base.OnFrame();
        if (GameManager.instance.noSDK && Input.WentDown(Key.One)) AdditionTrigger(new(AdditionType.Chaos, 0, 2));
        if (!isDead && Time.Now - lastTime > 1) {
            lastTime = Time.Now;
            gameTime++;
        }
        if (FSM.curStatus == FSMStatus.BeAtk) lastAtkTime += Time.Delta;
        if (powerStorageTime > 0) ShowCharge((Time.Now - lastAtkTime) / powerStorageTime);
        kit.Tick();
    }

    /// <summary>A bar fills while he does not attack; when it is full, the charge mark takes its place.</summary>
    private void ShowCharge(float progress) {
        hpController?.UpdateChantValue(progress);
        if (!powerStorageSymbol.Alive()) {
            hpController?.SetChant(false);
            return;
        }
        kit.ShowCharge(powerStorageSymbol, isReady: progress > 1);
        hpController?.SetChant(!powerStorageSymbol.Active);
    }

    public void IdleEvent() {
        if (isWalk) {
            seqNeedle.Pause();
            isWalk = false;
            DoSetWalk(false);
        }
        FindEnemy();
    }

    /// <summary>A step of a walk, each physics step while the stick is held.</summary>
    public void MoveEvent(float x, float y) {
        if (isDead) return;
        FindEnemy();
        if (!kit.AttacksWhileWalking) AtkEnd();
        if (!isWalk) {
            if (Holds(Prop_Item.纺车针)) PlayerFCZ();
            walkAu ??= MusicManager.PlaySoundLoop("Sound/sound_walk");
            float stride = anim?.LengthOf("Walk") ?? 0;
            if (stride > 0) walkAu?.Pitch = SoundStride / stride;
        }
        point?.Active = true;
        isWalk = true;
        if (kit.AttacksWhileWalking) SetSmokeShow(true);
        else DoSetWalk(true);
        UpdateCharacterDamage();
        var direction = new Vector3(x, 0, y);
        if (direction.Length() <= StickDeadZone) return;
        if (!kit.AttacksWhileWalking && Space.LookRotation(direction) is { } heading)
            Node.Rotation = Space.Slerp(Node.Rotation, heading, Time.StepLength * rotateSpeed);
        var from = Node.Position;
        Node.Position = Space.Lerp(from, from + Space.Normalize(direction), SlowedSpeed() * Time.StepLength);
    }

    private float SlowedSpeed() {
        if (_speedDownInfo.from is not { Gone: false, ActiveInTree: true }) return speed;
        return speed - MathF.Max(_speedDownInfo.speedDown, _speedDownInfo.speedDownScale * speed);
    }

    public void BeAtkEvent() {
        if (!canBeAtk || !enemyTarget.Alive() || ContainsBuff(AdditionType.Disarm)) return;
        kit.StartAttack();
    }

    public void FaceTarget() {
        if (enemyTarget.Alive()) Node.LookAt(enemyTarget.Node.Position with { Y = Node.Position.Y });
    }

    /// <summary>Chooses whom to attack, and marks him.</summary>
    public void FindEnemy() {
        lastTarget = enemyTarget;
        EnemyManager.instance.FindEnemy();
        enemyTarget = EnemyManager.instance.enemyList.Count > 0 ? kit.ChooseTarget(EnemyManager.instance) : null;
        bool isNew = lastTarget != enemyTarget;
        if (isNew && lastTarget is { Gone: false, helo: { Gone: false } old }) old.Active = false;
        if (!enemyTarget.Alive()) return;
        if (enemyTarget.helo is { Gone: false } ring) {
            if (enemyTarget.canSelect) ring.Active = true;
            targetPot = enemyTarget.Node.Position;
        }
        kit.OnTargetChosen(enemyTarget, isNew);
    }

    /// <summary>The needle curse: each second of walking may stun him for a second.</summary>
    private void PlayerFCZ() {
        seqNeedle.Kill();
        seqNeedle = Tween.Sequence(UntilGone).Wait(1).Call(() => {
            if (!isWalk || Basis(Prop_Item.纺车针) * 100 <= Rng.Game.Below(0, 100)) return;
            Props.PropEffect(Prop_Item.纺车针);
            AdditionTrigger(new(AdditionType.Vertigo, 0, 1));
        }).Repeat();
    }

    public void RemoveNeedleSeq() {
        seqNeedle.Kill();
        seqNeedle = default;
    }

    /// <summary>Nothing interrupts this attack, not even the player.</summary>
    public void SetInHard() {
        SetSteerable(false);
        SetAdditionOverAttack(AdditionType.免疫击晕);
    }

    private void SetSteerable(bool isSteerable) {
        canChangeStatus = isSteerable;
        FSM.joyInfo.enable = isSteerable;
    }

    /// <summary>A buff that lasts until the attack ends.</summary>
    public void SetAdditionOverAttack(AdditionType addition) {
        AdditionTrigger(new(addition, 0, float.PositiveInfinity));
        nextAtkEndEvent = () => StopPersistentBuff(addition);
    }

    public void ResetPos(StartPlace posType) {
        Node.Position = posType == StartPlace.Entry ? Vector3.Zero : LevelFloor.instance.GetMidTopPos(2);
        Node.Rotation = Quaternion.Identity;
    }
}
