using System.Globalization;
using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

// The attack cycle. What an attack does is content: its clip calls numbered events, and their entries call operations.
partial class CharacterPlayer {
    /// <summary>Share of his base health that each attack costs under the mask's curse.</summary>
    private const float SelfHarm = 0.02f;

    /// <summary>The trigger that started the last attack's clip.</summary>
    private string attackTrigger = "";

    public bool IsCharged => powerStorageSymbol is { Gone: false, Active: true };
    /// <summary>This is his first attack after a walk.</summary>
    public bool HasJustStopped => FSM.stateStack is [FSMStatus.Move, _, _];
    public float TargetDistance => enemyTarget.Alive() ? Vector3.Distance(enemyTarget.Node.Position, Node.Position) : float.PositiveInfinity;
    /// <summary>Where the target is, or was last seen.</summary>
    public Vector3 TargetPosition => enemyTarget.Alive() ? enemyTarget.Node.Position : targetPot;

    public void NormalAttack() {
        if (HasJustStopped && enemyTarget!.CanJump()) {
            moveSkill.Invoke();
            canBeAtk = false;
            return;
        }
        if (TargetDistance > atkDis.finalValue) return;
        canBeAtk = false;
        if (Time.Now - lastAtkTime > powerStorageTime && Has(Skill_Type.ENERGY_SHOOT)) isEnergyShoot = true;
        FaceTarget();
        DoPlayAttack(GetAttack());
    }

    /// <summary>Number of the clip for the coming attack; -1 for none.</summary>
    public override int GetAttack() => kit.ChooseClip(OrdinaryClip());

    /// <summary>Number of the clip that belongs to a skill.</summary>
    public int? ClipOf(Skill_Type skill) {
        if (skillClipsDic.TryGetValue(skill, out int clip)) return clip;
        Log.Error($"{Node.Source}: there is no clip for {skill}");
        return null;
    }

    /// <summary>The next clip in turn, or the special one if a trial roll is critical.</summary>
    private int OrdinaryClip() {
        if (attackClips.Length == 0) return 0;
        if (GetDamageInfoByPropAndSkill(isAtkCount: false, GetDamage()).critMult > 1) return specialAttackClip;
        curPlayClip++;
        if (curPlayClip >= attackClips.Length) curPlayClip = 0;
        return attackClips[curPlayClip];
    }

    public static string AttackClipName(int i) => Numbered("Atk", i);

    private static string Numbered(string name, int i) => i == 0 ? name : name + i.ToString(CultureInfo.InvariantCulture);

    /// <summary>Plays an attack's clip so that it takes one attack interval.</summary>
    public override void DoPlayAttack(int i) {
        float length = anim?.LengthOf(AttackClipName(i)) ?? 0;
        if (length <= 0) {
            Log.Error($"{Node.Source}: there is no clip '{AttackClipName(i)}'");
            // The clip's end event is missing too, so a timer ends the attack.
            Tween.Timer(UntilGone, atkCd).OnComplete(AtkEnd);
            return;
        }
        SetAtkSpd(length / atkCd);
        attackTrigger = Numbered("Attack", i);
        anim!.SetTrigger(attackTrigger);
    }

    /// <summary>The moment of an attack: called by its clip.</summary>
    public void DoAttack(int i) {
        if (i < 0) return;
        FaceTarget();
        kit.OnAttackEvent(i);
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
        kit.OnAttackEnd();
        var next = nextAtkEndEvent;
        nextAtkEndEvent = null;
        next?.Invoke();
        // An attack that is ended before its clip began must not begin later.
        anim?.ResetTrigger(attackTrigger);
        SetSteerable(true);
        canBeAtk = true;
    }

    /// <summary>The enemies in a fan of rays at height 1, with 1.5 rays for each degree of its half angle.</summary>
    public List<CharacterBase> EnemiesInFan(float halfAngle, float radius) =>
        EnemiesInFan(Node.Position.Flat(1), halfAngle, radius, precision: Space.Round(halfAngle * 1.5f));

    public List<CharacterBase> EnemiesAround(float radius, int precision = 135) =>
        EnemiesInFan(Node.Position.Flat(1), halfAngle: 180, radius, precision);

    /// <summary>Draws a thin rod between two points, as a child of the hero.</summary>
    public void DrawLS(Vector3 startP, Vector3 finalP) {
        var segment = finalP - startP;
        var rod = new Node("Segment", Node) {
            Position = (startP + finalP) / 2,
            Rotation = (Space.LookRotation(segment) ?? Quaternion.Identity) * Space.Turn(90, 0, 0),
            LocalScale = new(0.1f, segment.Length() / 2, 0.1f),
        };
        rod.Add<ModelView>(static view => view.Model = Models.Load("Model/Hero/Segment"));
    }
}
