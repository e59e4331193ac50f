namespace Lanternwood.Game;

/// <summary>Runs at the hero, straight or off the walls.</summary>
internal sealed class Charges(CharacterEnemy enemy) {
    /// <summary>Under this name the running charge is kept.</summary>
    public const string SprintKey = "Sprite";

    private const float RayHeight = 0.5f, RayLength = 100;

    /// <summary>Straight ahead, then the follow-up, also when the charge is cut short.</summary>
    public void Straight(float speed, float duration, string atkEvent, string atkEventArgs) {
        enemy.Stop();
        enemy.SetIsSprint(true);
        enemy.tDic[SprintKey] = Tween.Timer(enemy.UntilStopped, duration).InSteps()
            .OnUpdate(() => enemy.mover?.SprintTo(speed))
            .OnComplete(enemy.AtkEnd)
            .OnKill(() => {
                if (enemy.Gone) return;
                enemy.HideSprintEffect();
                if (!enemy.TryPattern(atkEvent, atkEventArgs)) enemy.lastAtkTime = Time.Now;
            });
    }

    /// <summary>Along a path worked out ahead; it turns where that meets the walls, by the clock.</summary>
    public void Bouncing(float speed, int bounces, uint mask) {
        var legs = new List<(Vector3 Direction, float Length)>();
        var point = enemy.Node.Position.Flat(RayHeight);
        var direction = enemy.Node.Forward;
        for (int i = 0; i <= bounces; i++) {
            if (!Physics.Ray(point, direction, RayLength, mask, out var hit)) {
                enemy.AtkEnd();
                return;
            }
            var leg = hit.Point.Flat(RayHeight) - point;
            legs.Add((direction, leg.Length()));
            point += leg;
            direction = Space.Reflect(leg, hit.Normal);
        }
        enemy.SetIsSprint(true);
        enemy.isInAtkCatapultSprint = true;
        var charge = Tween.Sequence(enemy.UntilGone).InSteps().OnUpdate(() => enemy.mover?.SprintTo(speed));
        foreach (var leg in legs) charge.Call(() => enemy.Node.Forward = leg.Direction).Wait(leg.Length / speed);
        charge.OnComplete(enemy.AtkEnd);
    }
}
