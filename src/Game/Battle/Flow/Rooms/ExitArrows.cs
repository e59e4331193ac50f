namespace Lanternwood.Game;

/// <summary>Arrows on the floor from the hero towards the open gate, around water and barriers. They come again while he stays.</summary>
internal static class ExitArrows {
    /// <summary>Seconds until the hero has been placed, and until a boss has fallen.</summary>
    private const float Delay = 0.3f, BossDelay = 1.7f;
    /// <summary>Seconds from one showing to the next.</summary>
    private const float Interval = 4;
    private const float Stagger = 0.07f, Height = 0.1f;
    /// <summary>Half the depth of two lines of words on the floor.</summary>
    private const float LessonReach = 2.6f;
    private const int MostArrows = 9;

    public static void Show(LevelFloor room, bool afterBoss) => ShowAfter(afterBoss ? BossDelay : Delay, room);

    private static void ShowAfter(float delay, LevelFloor room) => Tween.Timer(room, delay).OnComplete(() => {
        if (!room.Alive() || GameManager.instance.OrNone()?.player is not { Gone: false } hero) return;
        if (!hero.isDead) Lay(room, hero.Node.Position);
        ShowAfter(Interval, room);
    });

    private static void Lay(LevelFloor room, Vector3 from) {
        var gate = new Vector2(0, room.rowCount * LevelFloor.TileDepth);
        var path = NavGrid.Path(new(from.X, from.Z), gate);
        path.Add(gate);
        var lessons = room.Node.Find("新手引导")?.GetAllBelow<Text>() ?? [];
        for (int i = 1; i < path.Count - 1 && i <= MostArrows; i++) {
            if (lessons.Any(words => MathF.Abs(words.Node.Position.Z - path[i].Y) < LessonReach)) continue;
            var arrow = ParticleManager.PlayParticle("way_open", new(path[i].X, Height, path[i].Y), Quaternion.Identity)?.GetBelow<Particles>();
            if (arrow is null) return;
            var direction = path[i + 1] - path[i];
            arrow.Angle = new(MathF.Atan2(direction.X, direction.Y) * Space.ToDegrees);
            arrow.Delay = new(i * Stagger);
            arrow.Play();
        }
    }
}
