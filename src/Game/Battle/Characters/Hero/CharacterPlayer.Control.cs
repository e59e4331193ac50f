namespace Lanternwood.Game;

// From the stick to the feet, and whom he would attack.
partial class CharacterPlayer {
    private const float StickRest = 0.02f, ArmsLength = 8;

    protected override void OnCreated() {
        base.OnCreated();
        skillClipsDic = skillClips.ToDictionary(static s => s.skill, static s => s.clip);
        selectCardsDic = [];
        PlayerInit();
        focusShootCount = 0;
        isEnergyShoot = false;
        enemyTarget = null;
        lastAtkTime = 0;
        lastTime = Time.Now;
        point = Node.Find("Point");
        FSM = Node.GetOrAdd<FSMPlayerController>();
        otherExplosion = [];
        otherExplosionKey = [];
        canBeAtk = true;
        if (playerRole == PlayerRole.LittleRedRidingHood) onFireAttack.Add(AttackOthers);
    }

    protected override void OnStart() {
        if (Camera.Main is { Node: var camera }) camera.Position = camera.Position with { Z = Node.Position.Z + cameraOffset };
        aliceLine = Node.Find("AliceLine")?.Get<Line>();
    }

    protected override void OnFrame() {
        base.OnFrame();
        if (GameManager.instance.noSDK && Input.WentDown(Key.One)) AdditionTrigger(new(AdditionType.Chaos, 0, 2));
        if (!isDead && Time.Now - lastTime > 1) {
            lastTime = Time.Now;
            gameTime++;
        }
        if (FSM.curStatus == FSMStatus.BeAtk) lastAtkTime += Time.Delta;
        if (powerStorageTime > 0) Charge((Time.Now - lastAtkTime) / powerStorageTime);
        if (playerRole == PlayerRole.Bobby) FeelRage();
    }

    /// <summary>Whoever holds back long enough has a stronger attack ready; a mark shows it.</summary>
    private void Charge(float done) {
        hpController?.UpdateChantValue(done);
        if (!powerStorageSymbol.Alive()) {
            hpController?.SetChant(false);
            return;
        }
        bool isReady = done > 1;
        bool isShown = powerStorageSymbol.Active;
        switch (playerRole) {
            case PlayerRole.Elsa when selectCardsDic.Count > 0:
                if (isReady && canBeAtk && !isShown) {
                    powerStorageSymbol.Active = true;
                    cardController?.Show();
                }
                else if (!isReady && isShown) {
                    powerStorageSymbol.Active = false;
                    if (cardController.Alive()) cardController.Node.Active = false;
                }
                break;
            case PlayerRole.LittleRedRidingHood when Has(Skill_Type.AllTargetAttack):
                if (isReady == isShown) break;
                powerStorageSymbol.Active = isReady;
                if (isReady) atkDis.finalValue = 500;
                else atkDis.Reset();
                break;
            case PlayerRole.LittleRedRidingHood when Has(Skill_Type.Stingy):
            case PlayerRole.ALIBABA:
                powerStorageSymbol.Active = isReady;
                break;
        }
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
        if (!isRotate) AtkEnd();
        if (!isWalk) {
            if (Holds(Prop_Item.纺车针)) PlayerFCZ();
            walkAu ??= MusicManager.PlaySoundLoop("Sound/sound_walk");
        }
        point?.Active = true;
        isWalk = true;
        if (isRotate) SetSmokeShow(true);
        else DoSetWalk(true);
        UpdateCharacterDamage();
        float now = speed;
        if (_speedDownInfo.from is { Gone: false, ActiveInTree: true } && _speedDownInfo is var slow) now -= MathF.Max(slow.speedDown, slow.speedDownScale * speed);
        var way = new Vector3(x, 0, y);
        if (way.Length() <= StickRest) return;
        if (!isRotate && Space.LookRotation(way) is { } turn) Node.Rotation = Space.Slerp(Node.Rotation, turn, Time.StepLength * rotateSpeed);
        var from = Node.Position;
        Node.Position = Space.Lerp(from, from + Space.Normalize(way), now * Time.StepLength);
    }

    public void BeAtkEvent() {
        if (!canBeAtk || !enemyTarget.Alive() || ContainsBuff(AdditionType.Disarm)) return;
        if (playerRole != PlayerRole.Bobby) {
            NormalAttack();
            return;
        }
        int attack = GetAttack();
        if (attack <= 0) return;
        canBeAtk = false;
        DoPlayAttack(attack);
        FaceTarget();
    }

    private void FaceTarget() {
        if (enemyTarget.Alive()) Node.LookAt(enemyTarget.Node.Position with { Y = Node.Position.Y });
    }

    /// <summary>Chooses whom to attack, and marks him.</summary>
    public void FindEnemy() {
        lastTarget = enemyTarget;
        EnemyManager.instance.FindEnemy();
        enemyTarget = EnemyManager.instance.enemyList.Count > 0 ? Choose(EnemyManager.instance) : null;
        bool isNew = lastTarget != enemyTarget;
        if (isNew && lastTarget is { Gone: false, helo: { Gone: false } old }) old.Active = false;
        if (!enemyTarget.Alive()) return;
        if (enemyTarget.helo is { Gone: false } ring) {
            if (enemyTarget.canSelect) ring.Active = true;
            targetPot = enemyTarget.Node.Position;
        }
        if (moveSkill.Count > 0 && ExTools.HasMethod(moveSkill, "JumpHack") is not null) MarkLeap(enemyTarget, isNew);
    }

    /// <summary>The nearest that his weapon reaches, by the way he fights; if all hide, the nearest.</summary>
    private CharacterEnemy? Choose(EnemyManager enemies) {
        var (all, distances, inReach) = (enemies.enemyList, enemies.enemyDisList, enemies.canAtkEnemyIndexList);
        if (playerRole == PlayerRole.LittleRedRidingHood) return inReach.Count == 0 ? null : all[remoteAtkTarget ? inReach[^1] : inReach[0]];
        if (all.Count == 1 || playerRole == PlayerRole.ALICE || (playerRole == PlayerRole.Elsa && Has(Skill_Type.Elsa_PenetratWall))) return all[0];
        float near = playerRole == PlayerRole.Bobby ? atkDis.finalValue : 0;
        uint blocks = playerRole == PlayerRole.Bobby ? 1u << BattleLayers.Brrier | 1u << BattleLayers.Water : 1u << BattleLayers.Brrier;
        if (playerRole == PlayerRole.Elsa && Has(Skill_Type.Elsa_MeleeAtk) && distances[0] <= ArmsLength) return all[0];
        for (int i = 0; i < all.Count; i++) {
            if (distances[i] < near || Sees(all[i], distances[i], blocks)) return all[i];
        }
        return all[0];
    }

    private bool Sees(CharacterEnemy enemy, float distance, uint blocks) {
        var from = Node.Position.Flat(0.5f);
        return !Physics.Ray(from, enemy.Node.Position.Flat(0.5f) - from, distance, blocks, out _);
    }

    /// <summary>Stuns a walker now and then, as long as he walks under the curse.</summary>
    private void PlayerFCZ() {
        seqNeedle.Kill();
        seqNeedle = Tween.Sequence(this).Wait(1).Call(() => {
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
        canChangeStatus = false;
        FSM.joyInfo.enable = false;
        SetAdditionOverAttack(AdditionType.免疫击晕);
    }

    /// <summary>A buff that lasts until the attack ends.</summary>
    private void SetAdditionOverAttack(AdditionType addition) {
        AdditionTrigger(new(addition, 0, float.PositiveInfinity));
        nextAtkEndEvent = () => StopPersistentBuff(addition);
    }

    /// <summary>0 at the entry, 1 near the door.</summary>
    public void ResetPos(int posType) {
        if (posType is not (0 or 1)) return;
        Node.Position = posType == 0 ? Vector3.Zero : LevelFloor.instance.GetMidTopPos(2);
        Node.Rotation = Quaternion.Identity;
    }

    protected override void OnContactBegin(in Contact contact) {
        base.OnContactBegin(contact);
        if (isSprint && contact.Node.Layer is BattleLayers.Default or BattleLayers.Water or BattleLayers.Brrier) AtkEnd();
    }
}
