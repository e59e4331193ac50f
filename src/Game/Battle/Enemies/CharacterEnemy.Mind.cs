using System.Globalization;

namespace Lanternwood.Game;

// What it does next: rests, moves and attacks as its state machine says, each drawn by weight.
partial class CharacterEnemy {
    // Extra seconds of wind-up in normal mode, and against Alice, who fights at close range.
    private const float NormalModeDelay = 0.3f, AliceDelay = 0.15f;
    private readonly List<int> candidates = [];

    public void IdleEvent() {
        DoSetWalk(false);
        isAtking = false;
    }

    public void MoveEvent() {
        if (isSprint || isAtking) return;
        currentMoveId = GetMove();
        if (currentMoveId < 0) return;
        if (ExTools.HasMethod(moves[currentMoveId], "DisableMove") is not null) {
            DoPlayWalk(currentMoveId, -1);
            return;
        }
        DoSetWalk(true);
        DoMove(currentMoveId);
    }

    public void BeAtkEvent() {
        if (anim is null || !TargetPlayer.Alive() || isAtking || ContainsBuff(AdditionType.Disarm)) return;
        if (skillSystemVersion == ScriptVersion.Beta) {
            currentSkillId = GetAttack();
            if (currentSkillId < 0) AtkEnd();
            else UseSKill(currentSkillId);
        }
        else if (skillSystemVersion == ScriptVersion.Official) {
            DoSetWalk(false);
            if (!isFixed) {
                var eye = isOffsetToMuzzle && muzzle.Alive() ? muzzle : Node;
                Node.Forward = (TargetPlayer.Node.Position - eye.Position).Flat();
            }
            isAtking = true;
            currentSkillId = GetAttack();
            if (currentSkillId < 0) AtkEnd();
            else DoPlayAttack(currentSkillId);
        }
    }

    public int GetMove() => DrawByWeight(moveWeight.Length, moveWeight);

    /// <summary>An index drawn by weight, -1 if all are 0.</summary>
    private static int DrawByWeight(int count, IReadOnlyList<int> weights, List<int>? among = null) {
        int sum = 0;
        for (int i = 0; i < count; i++) sum += weights[among?[i] ?? i];
        for (int i = 0; i < count; i++) {
            int index = among?[i] ?? i;
            if (Rng.Game.Below(0, sum) < weights[index]) return index;
            sum -= weights[index];
        }
        return -1;
    }

    /// <summary>The attack to begin with: a number, or a script's id. The rest of its combo is noted down. -1 if none is ready.</summary>
    public override int GetAttack() {
        if (mustTodoSkillList.Count > 0) return mustTodoSkillList[0] + 1;
        bool isScripted = skillSystemVersion == ScriptVersion.Beta;
        candidates.Clear();
        for (int i = 0; i < weight.Count; i++) {
            bool isReady = weight[i] >= 1 && Time.Now - lastSkillTime[i] > data.skillCD[i];
            if (isReady && (!isScripted || IsInReach(i))) candidates.Add(i);
        }
        int chosen = DrawByWeight(candidates.Count, weight, candidates);
        if (isScripted) curComboId = chosen;
        if (chosen < 0) return -1;
        string attacks = data.combo[chosen].ToString(CultureInfo.InvariantCulture);
        foreach (char digit in attacks.AsSpan(1)) doSkillList.Add(NumberOf(digit));
        return NumberOf(attacks[0]);

        int NumberOf(char digit) => isScripted ? data.SkillOf(digit) : digit - '0';
    }

    private bool IsInReach(int combo) {
        int script = data.comboFristSkills.ElementAtOrDefault(combo);
        if (script == 0 || !TargetPlayer.Alive()) return false;
        var (min, max) = GetSkillGroupClampDistanceById(script);
        float distance = Vector3.Distance(Node.Position, TargetPlayer.Node.Position);
        return min <= distance && distance <= max;
    }

    /// <summary>Starts an attack's clip, as fast as makes its hit fall when the row says.</summary>
    public override void DoPlayAttack(int i) {
        if (anim?.Controller is not { } controller) return;
        string number = i == 0 ? "" : i.ToString(CultureInfo.InvariantCulture);
        string clip = "Atk" + number;
        if (controller.Name.Split('_') is [_, var kind] && anim.LengthOf($"{clip}_{kind}") > 0) clip += "_" + kind;
        if (anim.LengthOf(clip) == 0) return;
        float hitTime = anim.EventsOf(clip) is [var first, ..] ? first.Time : 0;
        if (hitTime <= 0) SetAtkSpd(1);
        else {
            float wanted = data.actTime.ElementAtOrDefault(i - 1) is > 0 and var time ? time : hitTime;
            if (LevelManager.instance.curSchemaType == SchemaType.NormalSchema) wanted += NormalModeDelay;
            if (GameManager.instance.player is { playerRole: PlayerRole.ALICE }) wanted += AliceDelay;
            SetAtkSpd(hitTime / wanted);
        }
        anim.SetTrigger("Attack" + number);
        if (animContinuousAtk > 0) curAnimContinuousAtk++;
    }

    /// <summary>The moment of an attack: called by its clip, which goes on while one that is beaten waits to explode.</summary>
    [Pattern]
    public void DoSkill(int i) {
        if (isDying || i < 0 || i >= skills.Count) return;
        int attack = Math.Max(currentSkillId - 1, 0);
        SetAtkSpd(1);
        if (attack < lastSkillTime.Length) lastSkillTime[attack] = Time.Now;
        float scale = attack < data.damagaScales.Count ? data.damagaScales[attack] : 1;
        damageValueInfo.finalValue = Space.Round(scale * damageValueInfo.baseValue);
        skills[i].Invoke();
        if (mustTodoSkillList.Count > 0 && mustTodoSkillList[0] == i) mustTodoSkillList.RemoveAt(0);
    }

    [Pattern]
    public void DoMove(int i) {
        if (i >= 0) moves[i].Invoke();
    }

    /// <summary>Ends an attack, and begins the next one of its combo.</summary>
    [Pattern]
    public override void AtkEnd() {
        if (Gone || isDying) return;
        HideSprintEffect();
        if (skillSystemVersion == ScriptVersion.Beta) {
            base.AtkEnd();
            isAtking = isSprint = isInAtkCatapultSprint = false;
            extras = new();
            if (doSkillList.Count > 0) {
                currentSkillId = TakeNextAttack();
                UseSKill(currentSkillId);
                return;
            }
            // Without an attack there is nothing to recover from.
            if (curComboId >= 0 && curComboId < lastSkillTime.Length) lastSkillTime[curComboId] = Time.Now;
            LeaveAttack();
        }
        else if (skillSystemVersion == ScriptVersion.Official) {
            anim?.SetBool("IsAttacking", false);
            if (curAnimContinuousAtk < animContinuousAtk) {
                FaceToTarget();
                DoPlayAttack(currentSkillId);
                return;
            }
            extras = new();
            if (doSkillList.Count > 0) {
                if (!isFixed) FaceToTarget();
                DoPlayAttack(TakeNextAttack());
                return;
            }
            ResetReplays();
            isAtking = isSprint = isInAtkCatapultSprint = false;
            LeaveAttack();
        }
    }

    private void ResetReplays() => animContinuousAtk = curAnimContinuousAtk = 0;

    private int TakeNextAttack() {
        int next = doSkillList[0];
        doSkillList.RemoveAt(0);
        return next;
    }

    private void LeaveAttack() {
        if (FSMAI.curStatus == FSMStatus.BeAtk) FSMAI.ChangeStatus();
    }

    /// <summary>Ends whatever move it is making.</summary>
    public void Stop() {
        if (tDic.Remove(Charges.SprintKey, out var sprint)) {
            sprint.Kill();
            isSprint = false;
        }
        moveT.Kill();
        mover?.Stop();
    }

    [Pattern] public void AddTodoSkillList(int clipId) => mustTodoSkillList.Add(clipId);
    [Pattern] public void ClearTodoSkillList() => mustTodoSkillList.Clear();

    [Pattern]
    public void ChangeStatusImmediately(string status) {
        if (Enum.TryParse(status, out FSMStatus state) && Enum.IsDefined(state)) FSMAI.ChangeStatusImmediately(state);
        else Log.Error($"{Node.Source}: there is no state '{status}'");
    }

    private void CheckHpTriggers() {
        foreach (var trigger in hpTriggerEventInfos) {
            if (Time.Now - trigger.lastTime < trigger.cd || trigger.hpTrigger < (float)currentHp / maxHp) continue;
            if (trigger.hpTrigger <= 0) damageValueInfo.finalValue = Space.Round(data.deathSkillDamageScale * damageValueInfo.baseValue);
            trigger.uEvent.Invoke();
            trigger.lastTime = Time.Now;
        }
    }
}
