namespace Lanternwood.Game;

// Charges, and taking aim before a shot.
partial class CharacterEnemy {
    /// <summary>Under this name the running charge is kept.</summary>
    private const string SprintKey = "Sprite";

    /// <summary>speed_seconds_pattern_text: charges straight ahead, then does something, also when the charge is cut short.</summary>
    [TextPattern("number_number_pattern_name")]
    public void AtkSprint(string args) {
        Stop();
        var text = new PatternText(args);
        float sprintSpd = text.Number(0);
        string atkEvent = text.Inner(2);
        string atkEventArgs = text.Inner(3);
        SetIsSprint(true);
        tDic[SprintKey] = Tween.Timer(Node, text.Number(1)).InSteps()
            .OnUpdate(() => mover?.SprintTo(sprintSpd))
            .OnComplete(AtkEnd)
            .OnKill(() => {
                if (Gone) return;
                HideSprintEffect();
                if (!TryPattern(atkEvent, atkEventArgs)) lastAtkTime = Time.Now;
            });
    }

    /// <summary>speed_bounces_mask: charges along a path worked out ahead, and turns where it meets the walls by the clock.</summary>
    [TextPattern("number_int_int")]
    public void AtkCatapultSprint(string args) {
        const float rayHeight = 0.5f, rayLength = 100;
        var text = new PatternText(args);
        float sprintSpd = text.Number(0);
        var legs = new List<(Vector3 Direction, float Length)>();
        var point = Node.Position.Flat(rayHeight);
        var direction = Node.Forward;
        for (int i = 0; i <= text.Int(1); i++) {
            if (!Physics.Ray(point, direction, rayLength, (uint)text.Int(2), out var hit)) {
                AtkEnd();
                return;
            }
            var leg = hit.Point.Flat(rayHeight) - point;
            legs.Add((direction, leg.Length()));
            point += leg;
            direction = Space.Reflect(leg, hit.Normal);
        }
        SetIsSprint(true);
        isInAtkCatapultSprint = true;
        var charge = Tween.Sequence(this).InSteps().OnUpdate(() => mover?.SprintTo(sprintSpd));
        foreach (var leg in legs) charge.Call(() => Node.Forward = leg.Direction).Wait(leg.Length / sprintSpd);
        charge.OnComplete(AtkEnd);
    }

    /// <summary>While it is set, touching the hero deals the attack's full damage and a wall ends the attack.</summary>
    [Pattern]
    public void SetIsSprint(bool value) {
        isSprint = value;
        if (value) sprintGo = ParticleManager.PlayParticleBySelf(data.type == EnemyType.Boss ? "fx_npc_sprint02" : "fx_npc_sprint01", Node);
        else HideSprintEffect();
    }

    private void HideSprintEffect() {
        if (sprintGo.Alive()) ExTools.StopParticles(sprintGo);
    }

    /// <summary>
    /// seconds[+width][+clip]_pattern_text[_followDelay+turnLead+hideLead][_mask][_angle...]: turns after the hero with aiming
    /// lines, holds still for the last moment, then does something.
    /// </summary>
    [TextPattern("number+number+name_pattern_name[_number+number+number[_int[_number...]]]")]
    public void AtkAim(string args) {
        if (!isDead) new Aim(this, new(args)).Start();
    }

    internal void HideAimLines() {
        foreach (var line in lrs) {
            if (!line.Alive()) continue;
            line.Points.Clear();
            line.Node.Active = false;
        }
    }

    /// <summary>clip_seconds_endClip: holds one clip for a time, then plays another.</summary>
    [TextPattern("name_number_name")]
    public void WaitAttack(string args) {
        var text = new PatternText(args);
        string waitClip = text[0];
        string endClip = text[2];
        if (text.Number(1) <= 0) {
            anim?.Play(endClip);
            return;
        }
        anim?.Play(waitClip);
        Tween.Timer(Node, text.Number(1)).OnKill(() => {
            if (!Gone) ExitClip(waitClip, endClip);
        });
    }
}
