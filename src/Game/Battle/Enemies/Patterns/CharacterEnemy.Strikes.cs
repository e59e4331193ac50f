namespace Lanternwood.Game;

// Strikes all over the room, each with a mark on the floor first. Their series belong to the component: a stun does not stop them.
partial class CharacterEnemy {
    private const float StrikeGap = 0.2f;

    /// <summary>count_onHero_strike: scattered over five bands of rows, and one under the hero if asked.</summary>
    [TextPattern("int_int_pool[_int]")]
    public void SummonStrike(string args) {
        const int bands = 5;
        var text = new PatternText(args);
        var room = LevelFloor.instance;
        if (room.GetFloorByPos(Node.Position) is not { } own) return;
        bool onHero = text.Int(1) != 0;
        int count = text.Int(0) - (onHero ? 1 : 0);
        if (count < bands) {
            Log.Warning("生成数量不得少于分区精度!");
            count = bands;
        }
        floors = room.GetFloorAround(own, room.rowCount);
        if (onHero && HeroTile is { } heroTile) {
            PlaceShotStrike(text[2], CenterOf(heroTile), haveSound: true);
            floors.Remove(heroTile);
        }
        int share = (count + bands - 1) / bands;
        int bandHeight = (room.rowCount + bands - 1) / bands;
        for (int band = 0; band < bands; band++) {
            var tiles = floors.FindAll(tile => tile.row / bandHeight == band);
            Rng.Game.Shuffle(tiles);
            int wanted = band < bands - 1 ? share : count - (bands - 1) * share;
            foreach (var tile in tiles.Take(wanted)) PlaceShotStrike(text[2], CenterOf(tile), haveSound: band == 0);
        }
    }

    /// <summary>count_onHero_strike: runs down the last columns, and the hero's if asked, from the far end.</summary>
    [TextPattern("int_int_pool[_int]")]
    public void SummonLinearStrike(string args) {
        var text = new PatternText(args);
        var room = LevelFloor.instance;
        if (room.GetFloorByPos(Node.Position) is null) return;
        floors = [.. room.floorArr.Cast<Floor>()];
        bool onHero = text.Int(1) != 0;
        int count = Math.Clamp(text.Int(0) - (onHero ? 1 : 0), 0, LevelFloor.Columns);
        var columns = new SortedSet<int>(Enumerable.Range(LevelFloor.Columns - count, count));
        if (onHero && HeroTile is { } heroTile) columns.Add(heroTile.col);
        foreach (int column in columns) {
            var series = Tween.Sequence(this);
            for (int row = room.rowCount - 1; row >= 0; row--) {
                var place = room.GetPosByValue(row, column);
                series.Wait(StrikeGap).Call(() => PlaceShotStrike(text[2], place, haveSound: column == columns.Min));
            }
        }
    }

    /// <summary>strike_distancePerStep_milliseconds: a trail of strikes towards the hero; at half health eight, all around.</summary>
    [TextPattern("pool_number_number")]
    public void SummonSlopStrike(string args) {
        const float emitterGap = 0.3f;
        var text = new PatternText(args);
        if (text.Number(2) < 1 || TargetPlayer is not { } hero) return;
        var towardsHero = Space.Normalize(hero.Node.Position - Node.Position);
        int emitters = (float)currentHp / maxHp <= 0.5f ? 8 : 1;
        for (int i = 0; i < emitters; i++) {
            var step = Vector3.Transform(towardsHero, Space.Yaw(360f * i / emitters)) * text.Number(1);
            Tween.Timer(this, i * emitterGap).OnComplete(() => StartStrikeEmitter(text[0], step, text.Number(2)));
        }
    }

    private void StartStrikeEmitter(string strike, Vector3 step, float interval) {
        // Among the monsters, so that it goes with the room.
        var emitter = new Node("strike", MapManager.instance.monsterParent) { Position = Node.Position };
        var queue = emitter.Add<FixedMainLoop>();
        queue.onFixedUpdate += () => {
            emitter.Position += step;
            if (LevelFloor.instance.GetFloorByPos(emitter.Position) is null) emitter.Destroy();
            else if (queue.timer > 0 && queue.timer % interval == 0) PlaceShotStrike(strike, emitter.Position, haveSound: true);
        };
    }

    /// <summary>count: spirals of 27 strikes, each from a free tile outwards.</summary>
    [TextPattern("int")]
    public void SpiralStrikeAtk(string args) {
        const string strike = "StrikeAtk";
        var room = LevelFloor.instance;
        var tiles = room.GetFloorAround(room.floorArr[0, 0], room.rowCount);
        Rng.Game.Shuffle(tiles);
        foreach (var center in tiles.Take(new PatternText(args).Int(0)).Select(CenterOf)) {
            PlaceStrike(strike, center);
            var series = Tween.Sequence(this);
            foreach (var offset in Spiral()) series.Wait(StrikeGap).Call(() => PlaceStrike(strike, center + offset));
        }
    }

    /// <summary>Three rings 3 units apart in steps of 60, 45 and 30 degrees; each ends with the first place of the next.</summary>
    private static IEnumerable<Vector3> Spiral() {
        for (int ring = 1; ring <= 3; ring++) {
            int step = 75 - 15 * ring;
            for (int angle = step; angle < 360; angle += step) yield return Space.Heading(angle) * (3 * ring);
            yield return Vector3.UnitZ * (3 * (ring + 1));
        }
    }

    /// <summary>mode_count: whole rows, at once or, with mode 2, from left to right.</summary>
    [TextPattern("int_int")]
    public void AcrossStrikeAtk(string args) {
        var text = new PatternText(args);
        bool sweeps = text.Int(0) == 2;
        var room = LevelFloor.instance;
        var rows = Enumerable.Range(0, room.rowCount).ToList();
        Rng.Game.Shuffle(rows);
        foreach (int row in rows.Take(text.Int(1))) {
            var series = Tween.Sequence(this);
            for (int column = 0; column < LevelFloor.Columns; column++) {
                var place = room.GetPosByValue(row, column);
                series.Wait(sweeps ? StrikeGap : 0).Call(() => PlaceStrike("StrikeAcrossAtk", place));
            }
        }
    }

    private Floor? HeroTile => TargetPlayer is { } hero ? TileAt(hero.Node.Position) : null;

    private StrikeBall? PlaceStrike(string name, Vector3 place) {
        var strike = ObjectPool.GetInstance().GetObj(name, place.Flat(StrikeBall.Height), Quaternion.Identity)?.Get<StrikeBall>();
        strike?.damageInfo = GetDamage();
        return strike;
    }

    /// <summary>A strike whose hit counts as a bullet's.</summary>
    private void PlaceShotStrike(string name, Vector3 place, bool haveSound) {
        if (PlaceStrike(name, place) is not { } strike) return;
        strike.damageInfo = strike.damageInfo.RollAs(DamageSource.EnemyBullet);
        strike.haveSound = haveSound;
    }
}
