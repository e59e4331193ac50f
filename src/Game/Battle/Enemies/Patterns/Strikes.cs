namespace Lanternwood.Game;

/// <summary>Strikes all over the room, each with a mark on the floor first.</summary>
internal sealed class Strikes(CharacterEnemy enemy) {
    private const float Gap = 0.2f;

    private static LevelFloor Room => LevelFloor.instance;

    /// <summary>Over five bands of rows, and one under the hero if asked.</summary>
    public void Scatter(int count, bool onHero, string strike) {
        const int bands = 5;
        if (Room.GetFloorByPos(enemy.Node.Position) is not { } own) return;
        if (onHero) count--;
        if (count < bands) {
            Log.Warning("生成数量不得少于分区精度!");
            count = bands;
        }
        var floors = Room.GetFloorAround(own, Room.rowCount);
        if (onHero && enemy.HeroTile is { } heroTile) {
            PlaceShot(strike, heroTile.Center, haveSound: true);
            floors.Remove(heroTile);
        }
        int share = (count + bands - 1) / bands;
        int bandHeight = (Room.rowCount + bands - 1) / bands;
        for (int band = 0; band < bands; band++) {
            var tiles = floors.FindAll(tile => tile.row / bandHeight == band);
            Rng.Game.Shuffle(tiles);
            int wanted = band < bands - 1 ? share : count - (bands - 1) * share;
            foreach (var tile in tiles.Take(wanted)) PlaceShot(strike, tile.Center, haveSound: band == 0);
        }
    }

    /// <summary>Down the last columns, and the hero's if asked, from the far end.</summary>
    public void DownColumns(int count, bool onHero, string strike) {
        if (Room.GetFloorByPos(enemy.Node.Position) is null) return;
        count = Math.Clamp(count - (onHero ? 1 : 0), 0, LevelFloor.Columns);
        var columns = new SortedSet<int>(Enumerable.Range(LevelFloor.Columns - count, count));
        if (onHero && enemy.HeroTile is { } heroTile) columns.Add(heroTile.col);
        foreach (int column in columns) {
            var series = Tween.Sequence(enemy.UntilGone);
            for (int row = Room.rowCount - 1; row >= 0; row--) {
                var place = Room.GetPosByValue(row, column);
                series.Wait(Gap).Call(() => PlaceShot(strike, place, haveSound: column == columns.Min));
            }
        }
    }

    /// <summary>A trail towards the hero; at half health eight, all around.</summary>
    public void Trail(string strike, float stepLength, float interval) {
        const float emitterGap = 0.3f;
        if (interval < 1 || enemy.TargetPlayer is not { } hero) return;
        var towardsHero = Space.Normalize(hero.Node.Position - enemy.Node.Position);
        int emitters = (float)enemy.currentHp / enemy.maxHp <= 0.5f ? 8 : 1;
        for (int i = 0; i < emitters; i++) {
            var step = Vector3.Transform(towardsHero, Space.Yaw(360f * i / emitters)) * stepLength;
            Tween.Timer(enemy.UntilGone, i * emitterGap).OnComplete(() => StartEmitter(strike, step, interval));
        }
    }

    private void StartEmitter(string strike, Vector3 step, float interval) {
        // Among the monsters, so that it goes with the room.
        var emitter = new Node("strike", MapManager.instance.monsterParent) { Position = enemy.Node.Position };
        var queue = emitter.Add<FixedMainLoop>();
        queue.onFixedUpdate += () => {
            emitter.Position += step;
            if (Room.GetFloorByPos(emitter.Position) is null) emitter.Destroy();
            else if (queue.timer > 0 && queue.timer % interval == 0) PlaceShot(strike, emitter.Position, haveSound: true);
        };
    }

    /// <summary>Spirals of 27, each from a free tile outwards.</summary>
    public void Spirals(int count) {
        const string strike = "StrikeAtk";
        var tiles = Room.GetFloorAround(Room.floorArr[0, 0], Room.rowCount);
        Rng.Game.Shuffle(tiles);
        foreach (var center in tiles.Take(count).Select(static tile => tile.Center)) {
            Place(strike, center);
            var series = Tween.Sequence(enemy.UntilGone);
            foreach (var offset in Spiral()) series.Wait(Gap).Call(() => Place(strike, center + offset));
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

    /// <summary>Whole rows, at once or from left to right.</summary>
    public void AcrossRows(int count, bool sweeps) {
        var rows = Enumerable.Range(0, Room.rowCount).ToList();
        Rng.Game.Shuffle(rows);
        foreach (int row in rows.Take(count)) {
            var series = Tween.Sequence(enemy.UntilGone);
            for (int column = 0; column < LevelFloor.Columns; column++) {
                var place = Room.GetPosByValue(row, column);
                series.Wait(sweeps ? Gap : 0).Call(() => Place("StrikeAcrossAtk", place));
            }
        }
    }

    private StrikeBall? Place(string name, Vector3 place) {
        var strike = ObjectPool.GetInstance().GetObj(name, place.Flat(StrikeBall.Height), Quaternion.Identity)?.Get<StrikeBall>();
        strike?.damageInfo = enemy.GetDamage();
        return strike;
    }

    /// <summary>A strike whose hit counts as a bullet's.</summary>
    private void PlaceShot(string name, Vector3 place, bool haveSound) {
        if (Place(name, place) is not { } strike) return;
        strike.damageInfo = strike.damageInfo.RollAs(DamageSource.EnemyBullet);
        strike.haveSound = haveSound;
    }
}
