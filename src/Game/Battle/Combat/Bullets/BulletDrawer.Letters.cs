namespace Lanternwood.Game;

// Formations: drawn cell by cell, parked, and sent off together.
partial class BulletDrawer {
    public const string FormationName = "Bullets";
    private const int FormationGap = 200;

    // Milliseconds until each cell's bullet is made, the front row first; -1 for none.
    private static int[,] LetterA => new[,] {
        { -1, -1, -1, -1, 200, -1, -1, -1, -1 },
        { -1, -1, -1, 160, -1, 240, -1, -1, -1 },
        { -1, -1, 120, 400, 440, 480, 280, -1, -1 },
        { -1, 80, -1, -1, -1, -1, -1, 320, -1 },
        { 40, -1, -1, -1, -1, -1, -1, -1, 360 },
    };
    private static int[,] LetterX => new[,] {
        { 100, -1, -1, -1, 500 },
        { -1, 200, -1, 400, -1 },
        { -1, -1, 300, -1, -1 },
        { -1, 200, -1, 400, -1 },
        { 100, -1, -1, -1, 500 },
    };

    /// <summary>Formations that wait for <see cref="ShotAllBullets"/>.</summary>
    public List<FixedMainLoop> bullets = [];
    /// <summary>Those that are not parked yet, so that they go with the enemy too.</summary>
    private readonly List<Node> beingDrawn = [];

    /// <summary>letter_count[_range]: so many of the letter A or X, strewn up to the range to each side.</summary>
    [TextPattern("name_int[_number]")]
    public void LetterBullets(string args) {
        var text = new PatternText(args);
        float range = text.Number(2, 10);
        for (int i = 0; i < text.Int(1); i++) {
            float side = i % 2 == 1 ? 1 : -1;
            if (text[0] == "A") Push(i * FormationGap, () => DrawA(range));
            else if (text[0] == "X") Push(i * FormationGap, () => DrawX(side * range / 2));
        }
        Refresh();
    }

    private void DrawA(float range) {
        var formation = BulletCanavsDrawer(LetterA, new(0.5f, 1), out _);
        formation.Position += Node.Forward * (5 * Rng.Game.Range(-2, 2)) + Node.Right * Rng.Game.Range(-range, range);
        Park(formation);
    }

    private void DrawX(float toRight) {
        var formation = BulletCanavsDrawer(LetterX, new(2, 2), out int endDelay);
        formation.Position += Node.Forward + Node.Right * toRight;
        Push(endDelay, () => Park(formation));
        Refresh();
    }

    private void Park(Node formation) {
        beingDrawn.Remove(formation);
        if (formation.Alive()) bullets.Add(formation.Add<FixedMainLoop>());
    }

    /// <summary>A formation at the muzzle; its bullets appear as the grid says, the last after <paramref name="endDelay"/>.</summary>
    public Node BulletCanavsDrawer(int[,] grid, Vector2 padding, out int endDelay) {
        var formation = new Node(FormationName, MapManager.instance.trashPool) { Position = Muzzle.Position, Rotation = Muzzle.Rotation };
        beingDrawn.Add(formation);
        int rows = grid.GetLength(0);
        int columns = grid.GetLength(1);
        endDelay = 0;
        for (int row = 0; row < rows; row++) {
            for (int column = 0; column < columns; column++) {
                endDelay = Math.Max(endDelay, grid[row, column]);
                var cell = new Vector3(padding.X * (column - (columns - 1) / 2f), 0, padding.Y * ((rows - 1) / 2f - row));
                Push(grid[row, column], () => {
                    if (formation.Alive()) Shoot(cell, Quaternion.Identity, speedScale: 0, formation);
                });
            }
        }
        Refresh();
        return formation;
    }

    /// <summary>speed_turnToHero_acceleration_milliseconds_spin: sends off all parked formations, which end after that time.</summary>
    [TextPattern("number_number_number_int_number")]
    public void ShotAllBullets(string args) {
        var text = new PatternText(args);
        for (int i = bullets.Count - 1; i >= 0; i--) {
            if (bullets[i].Alive()) Launch(bullets[i], text);
        }
        bullets.Clear();
    }

    private void Launch(FixedMainLoop queue, PatternText text) {
        float speed = text.Number(0);
        float followEulerSpeed = text.Number(1);
        float addSpeed = text.Number(2);
        float rotate = text.Number(4);
        var formation = queue.Node;
        var course = formation.Forward;
        queue.onFixedUpdate += () => {
            if (rotate != 0) formation.Turn(0, rotate * Time.StepLength, 0);
            if (followEulerSpeed != 0
                && enemy.TargetPlayer is { } hero
                && Space.LookRotation((hero.Node.Position - formation.Position).Flat()) is { } facing)
                formation.Rotation = Space.Slerp(formation.Rotation, facing, Time.StepLength * followEulerSpeed / 360);
            if (rotate == 0) course = formation.Forward;
            formation.Position += course * (speed * Time.StepLength);
            speed += addSpeed * Time.StepLength;
        };
        queue.Push(text.Int(3), () => Dissolve(formation));
    }

    /// <summary>Its bullets go back to the pool; the holder is not kept.</summary>
    public static void Dissolve(Node formation) {
        if (!formation.Alive()) return;
        for (int i = formation.Children.Count - 1; i >= 0; i--) {
            var bullet = formation.Children[i];
            bullet.Get<BulletController>()?.RecycleSelf();
            bullet.SetParent(formation.Parent);
        }
        formation.Destroy();
    }

    protected override void OnDestroyed() {
        foreach (var parked in bullets) Dissolve(parked.Node);
        beingDrawn.ForEach(Dissolve);
        base.OnDestroyed();
    }
}
