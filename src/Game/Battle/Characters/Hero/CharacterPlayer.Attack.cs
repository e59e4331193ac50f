using System.Globalization;

namespace Lanternwood.Game;

// An attack from its beginning to its end. What it does is content: the clip calls numbered events, and those call what the hero can.
partial class CharacterPlayer {
    private const float SelfHarm = 0.02f, RageOfCharge = 15, RingPerReach = 0.4f;

    /// <summary>What set off the last attack's clip.</summary>
    private string attackTrigger = "";

    public void NormalAttack() {
        var target = enemyTarget!;
        if (FSM.stateStack is [FSMStatus.Move, _, _] && target.CanJump()) {
            if (moveSkill.Count > 0) moveSkill.Invoke();
            canBeAtk = false;
            return;
        }
        if (Vector3.Distance(target.Node.Position, Node.Position) > atkDis.finalValue) return;
        canBeAtk = false;
        if (Time.Now - lastAtkTime > powerStorageTime && Has(Skill_Type.ENERGY_SHOOT)) isEnergyShoot = true;
        FaceTarget();
        DoPlayAttack(GetAttack());
    }

    /// <summary>Number of the clip for the coming attack; -1 for none.</summary>
    public override int GetAttack() {
        int ordinary = OrdinaryClip();
        bool isCharged = powerStorageSymbol is { Gone: false, Active: true };
        float distance = enemyTarget.Alive() ? Vector3.Distance(enemyTarget.Node.Position, Node.Position) : float.PositiveInfinity;
        switch (playerRole) {
            case PlayerRole.Bobby:
                bool isNear = distance <= atkDis.finalValue;
                if (FSM.stateStack is not [FSMStatus.Move, _, _]) return isNear ? 1 : -1;
                if (!isNear) return 5;
                return !isInRage ? 1 : Has(Skill_Type.RotateAttack) ? 4 : Has(Skill_Type.GreatStrike) ? 6 : 2;
            case PlayerRole.Elsa when isCharged:
                return cardController?.GetCurCard() switch {
                    FSMCardsStatus.Fire => ClipOf(Skill_Type.Elsa_FinalSkill_Fire_I),
                    FSMCardsStatus.Ice => ClipOf(Skill_Type.Elsa_FinalSkill_Ice_I),
                    FSMCardsStatus.Thunder => ClipOf(Skill_Type.Elsa_FinalSkill_Thunder_I),
                    FSMCardsStatus.Poison => ClipOf(Skill_Type.Elsa_FinalSkill_Poison_I),
                    _ => ordinary,
                };
            case PlayerRole.Elsa when Has(Skill_Type.Elsa_MeleeAtk) && distance <= ArmsLength: return ClipOf(Skill_Type.Elsa_MeleeAtk);
            case PlayerRole.LittleRedRidingHood when isCharged: return ClipOf(Has(Skill_Type.AllTargetAttack) ? Skill_Type.AllTargetAttack : Skill_Type.Stingy);
            default: return ordinary;
        }

        int ClipOf(Skill_Type skill) {
            if (skillClipsDic.TryGetValue(skill, out int clip)) return clip;
            Log.Error($"{Node.Source}: there is no clip for {skill}");
            return ordinary;
        }
    }

    /// <summary>The next one of the row, or the special one if the hit looks to become critical.</summary>
    private int OrdinaryClip() {
        if (attackClips.Length == 0) return 0;
        if (GetDamageInfoByPropAndSkill(false, GetDamage()).critMult > 1) return specialAttackClip;
        if (++curPlayClip >= attackClips.Length) curPlayClip = 0;
        return attackClips[curPlayClip];
    }

    private static string Numbered(string name, int i) => i == 0 ? name : name + i.ToString(CultureInfo.InvariantCulture);

    /// <summary>Plays an attack's clip so that it takes one attack interval.</summary>
    public override void DoPlayAttack(int i) {
        if (anim?.LengthOf(Numbered("Atk", i)) is not (> 0 and var length)) {
            Log.Error($"{Node.Source}: there is no clip '{Numbered("Atk", i)}'");
            // Without its clip nobody would ever say that the attack is over.
            Tween.Timer(this, atkCd).OnComplete(AtkEnd);
            return;
        }
        SetAtkSpd(length / atkCd);
        anim.SetTrigger(attackTrigger = Numbered("Attack", i));
    }

    /// <summary>The moment of an attack: called by its clip.</summary>
    public void DoAttack(int i) {
        if (i < 0) return;
        FaceTarget();
        if (playerRole == PlayerRole.ALICE)
            ParticleManager.PlayParticle($"fx_role_1_atk{i}{(i <= 2 && Has(Skill_Type.ATK_RANGE_UP) ? "_1" : "")}", Node.Position, Node.Rotation);
        if (Holds(Prop_Item.疯狂面具))
            TakeDamage(new(Space.Round(baseMaxHp * SelfHarm), sourceType: DamageSource.Undefended));
        Invoke(attackSkill, i);
        lastAtkTime = Time.Now;
    }

    public void DoOtherEvent(int i) => Invoke(otherEvents, i);

    private void Invoke(List<EventList> events, int i) {
        if (i < events.Count) events[i].Invoke();
        else Log.Error($"{Node.Source}: a clip calls event {i}, but there are {events.Count}");
    }

    public override void AtkEnd() {
        if (skillSystemVersion == ScriptVersion.Beta) base.AtkEnd();
        if (isRotate) {
            isRotate = false;
            Interrupt("RotateAttackTween");
        }
        if (isSprint) {
            isSprint = false;
            Interrupt("Sprint");
            AddRageValue(RageOfCharge * addRageMult);
        }
        var next = nextAtkEndEvent;
        nextAtkEndEvent = null;
        next?.Invoke();
        // Broken off before its clip began, it must not begin later.
        anim?.ResetTrigger(attackTrigger);
        canChangeStatus = FSM.joyInfo.enable = canBeAtk = true;
    }

    private void Interrupt(string tween) {
        if (tDic.Remove(tween, out var running)) running.Kill();
        anim?.SetBool("IsAttacking", false);
        anim?.Play("Idle", 0, 0);
    }

    /// <summary>Alice strikes all around her, or before her.</summary>
    public void ChangeAtkType(bool is360) {
        attackClips = is360 ? [4] : [0, 1];
        specialAttackClip = is360 ? 5 : 2;
    }

    public void AtkRangeUp(int change) {
        atkDis.baseValue += change;
        atkDis.Reset();
        if (atkRangeGo.Alive()) atkRangeGo.LocalScale += new Vector3(change * RingPerReach);
    }
}
