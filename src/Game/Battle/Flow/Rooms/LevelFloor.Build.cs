namespace Lanternwood.Game;

// Turns the room object into a field with walls, a gate, and the wood around it.
partial class LevelFloor {
    private const float WallHeight = 12, WallDepth = 20;
    private const int CastleChapter = 7;
    private const string Lantern = "Lantern";
    private const float LanternArm = 0.6f;

    private Ground? PaintedGround => groundParent?.Find("地面")?.Get<Ground>();
    private float GateOffset => chapterId switch { < 5 => -0.15f, 5 => -0.06f, _ => 0 };

    private void CreateFloor(LevelType type, bool create_enemy) {
        Node.LocalScale = floorParent!.LocalScale = Vector3.One;
        if (chapterId == CastleChapter) CreateCastleStones();
        foreach (var node in ExTools.TraversingChild(abronParent!, true))
            if (node.ActiveInTree && !node.Name.StartsWith("wall", StringComparison.Ordinal)) node.Layer = BattleLayers.Shadow;
        // Decoration keeps its shape when the room is stretched.
        foreach (var child in abronParent!.Children) child.LocalScale *= new Vector3(1, 1, 1 / Stretch);
        CreateTiles();
        CreateWalls();
        if (groundParent!.Children.Count == 0) CreateSurroundings();
        FindDoor();
        doorAni?.SetTrigger("CloseDoor" + chapterId);
        CreateInhabitants(type, create_enemy);

        Node.LocalScale = new(1, 1, Stretch);
        abronParent.LocalScale = Vector3.One;
        barrierParent!.Active = true;
        NavGrid.Build(Columns, rowCount, new(-10, 0), new(TileWidth, TileDepth), (col, row) => !floorArr[row, col].CheckBarrier());
        Paint();
        if (isBounceBullet && !isTest) ObjectPool.GetInstance().GetObj("BounceBullet", new(0, 3, 0), Space.Turn(0, 15, 90), Node);
    }

    /// <summary>Three on each side, the right ones mirrored.</summary>
    private void CreateCastleStones() {
        foreach (float z in rowCount == 17 ? (float[])[10.17f, -0.26f, -10.98f] : [15.98f, 4.15f, -7.48f]) {
            foreach (int side in (int[])[-1, 1]) {
                if (Templates.Load($"Chapter/{CastleChapter}/castle_stone")?.Make(abronParent) is not { } stone) return;
                stone.LocalPosition = new(side * 11.24f, 0, z);
                // The model is symmetric, so half a turn mirrors it; a negative scale would turn it inside out.
                stone.LocalEuler = new(0, side > 0 ? 180 : 0, 0);
            }
        }
    }

    private void CreateTiles() {
        var tile = Templates.Load($"Chapter/{chapterId}/floor");
        floorArr = new Floor[rowCount, Columns];
        for (int col = 0; col < Columns; col++) {
            for (int row = 0; row < rowCount; row++) {
                var node = tile?.Make(floorParent) ?? new Node("floor", floorParent);
                node.Name = $"floor{row}_{col}";
                node.Layer = BattleLayers.Shadow;
                node.LocalPosition = new(col * TileWidth - 10, 0, row * TileWidth);
                var floor = node.GetOrAdd<Floor>();
                floor.row = row;
                floor.col = col;
                floorArr[row, col] = floor;
            }
        }
    }

    /// <summary>Unseen blocks all around, two deep, so that nothing fast gets through. The two in the middle of the far end close the gate.</summary>
    private void CreateWalls() {
        wallParent ??= Part("墙");
        wallParent.Find("upwall")?.DestroyNow();
        float far = 2 * rowCount + 9;
        float middle = rowCount - 1;
        float side = 2 * rowCount + 20;
        Wall("downwall", 0, -11, 46);
        Wall("downwall2", 0, -13, 46);
        Wall("upwall_l", -11, far, 16);
        Wall("upwall_2", -11, far + 2, 16);
        Wall("upwall_r", 11, far, 16);
        Wall("upwall_r_2", 11, far + 2, 16);
        Wall("upwall_m", 0, far, 14);
        Wall("upwall_m2", 0, far + 2, 14);
        Wall("leftwall", -21, middle, side, 90);
        Wall("leftwall_2", -23, middle, side, 90);
        Wall("rightwall", 21, middle, side, -90);
        Wall("rightwall_2", 23, middle, side, -90);
        if (wallParent.Find("door") is null && door?.Make(wallParent) is { } exit) {
            exit.Name = "door";
            exit.LocalPosition = new(0, 0, 2 * rowCount + 4);
            exit.LocalScale = new(14, WallHeight, 4);
        }
    }

    private void Wall(string name, float x, float z, float width, float yaw = 0) {
        if ((wallParent!.Find(name) ?? wall?.Make(wallParent)) is not { } block) return;
        block.Name = name;
        block.Tag = "Wall";
        block.LocalPosition = new(x, 0, z);
        block.LocalEuler = new(0, yaw, 0);
        block.LocalScale = new(width, WallHeight, WallDepth);
        block.Active = true;
    }

    /// <summary>The ground under everything, and the chapter's wood before, beside and behind the field.</summary>
    private void CreateSurroundings() {
        Chapter("地面", "ground", rowCount)?.Get<Ground>()?.Ends = new(-Stretch, (2 * rowCount - 1) * Stretch);
        Chapter("下方环境", "downGround", 0);
        var up = Chapter("上方环境", "upGround", 2 * rowCount);
        if (Templates.Load($"Chapter/{chapterId}/门")?.Make(up ?? groundParent) is { } gate) gate.LocalPosition = new(GateOffset, 0, 0);
        foreach (var side in new[] { Chapter("旁边环境", "sideGround1", 0), Chapter("旁边环境2", "sideGround2", 0) }) {
            if (side is null) continue;
            // Drawn for the deepest room; a shorter one leaves the rest out.
            for (int i = side.Children.Count - 1; i >= 0; i--) {
                if (side.Children[i].LocalPosition.Z > 2 * rowCount - 1) side.Children[i].DestroyNow();
            }
        }
    }

    private Node? Chapter(string name, string piece, float z) {
        if (Templates.Load(VariantOf($"Chapter/{chapterId}/{piece}"))?.Make(groundParent) is not { } made) return null;
        made.Name = name;
        made.LocalPosition = new(0, 0, z);
        return made;
    }

    /// <summary>A piece takes turns from room to room with its variants: PIECE_2, PIECE_3 and so on.</summary>
    private string VariantOf(string piece) {
        int count = 1;
        while (Exists($"{piece}_{count + 1}")) count++;
        int variant = Math.Max(curLevel, 0) % count;
        return variant == 0 ? piece : $"{piece}_{variant + 1}";

        static bool Exists(string path) => (Resources.File(path, RoomMaps.Extension) ?? Resources.File(path, ".xml")) is not null;
    }

    private void FindDoor() {
        if (ExTools.TraversingChild(groundParent!, false).Find(static n => n.Name == "门") is not { } gate) return;
        doorAni = gate.Find("门板")?.Get<Animator>();
        doorplateSR = (gate.Find("门牌") ?? gate.Find("门板/门牌"))?.Get<Sprite>();
        doorplateTxtGO = doorplateSR?.Node.Find("文字Canvas");
        doorplateTxt = doorplateTxtGO?.Find("门牌文字")?.Get<Text>();
        doorplateBossGO = doorplateSR?.Node.Find("boos火焰");
    }

    private void CreateInhabitants(LevelType type, bool create_enemy) {
        if (monsterNode is null || (create_enemy && monsterNode.Children.Count == 0)) {
            OpenDoor(isEndless: false);
            return;
        }
        RecordMosterPos();
        if (!create_enemy) {
            OpenDoor(isEndless: false);
            return;
        }
        var run = InRun ? LevelManager.instance : null;
        bool isEndless = run?.IsEndless == true;
        if (type == LevelType.Angel) {
            OpenDoor(isEndless: false);
            run?.CreateHPAndEvent();
            return;
        }
        if (type == LevelType.First) {
            if (!isEndless || run?.Level != 0) OpenDoor(isEndless: false);
            if (!isEndless && UserDataManager.instance.Alive() && UserDataManager.instance.openWishAD)
                run?.CreateEventTrigger(FloorEvent.QuestionMark, isFloorTop: false);
        }
        if (run is null) return;
        run.CreateEnemy();
        Tween.Timer(this, 0.1f).OnComplete(() => {
            if (this.Alive()) run.CheckBossHPBar(isInit: true);
        });
    }

    private void RecordMosterPos() {
        monsterPos.Clear();
        for (int i = 1; i <= monsterNode!.Children.Count; i++) {
            var points = new List<Vector3>();
            if (monsterNode.Find("wave" + i) is { } wave) {
                for (int j = 1; j <= wave.Children.Count; j++) {
                    if (wave.Find(j.ToString()) is null) Log.Error($"请检查{Node.Name}地图块中的怪物生成第{i}波的地图信息");
                    else points.Add(wave.Children[j - 1].Position);
                }
                wave.Active = false;
            }
            else Log.Error($"请检查{Node.Name}地图块中是否存在{i}波怪物信息");
            monsterPos.Add(points);
        }
        AddMissingSpawnPoints();
    }

    /// <summary>A room that stands for another one may have fewer places than the row has enemies.</summary>
    private void AddMissingSpawnPoints() {
        while (monsterPos.Count < data.wave) monsterPos.Add([.. monsterPos[0]]);
        if (data.wave < 1) return;
        var points = monsterPos[data.wave - 1];
        int needed = data.monster.Count == 0 ? 0 : data.monster.Max(static group => group.Count);
        for (int i = 0; points.Count < needed; i++) points.Add(new(i * 4 % 18 - 8, 0, (rowCount / 2 + i / 5 * 2) * TileWidth));
    }

    /// <summary>Water, paving and the light of lanterns are painted into the ground.</summary>
    private void Paint() {
        if (PaintedGround is not { } ground) return;
        var wet = OfTiles(static tile => tile.CheckState() == FloorState.Water);
        bool[,] paved = new bool[rowCount, Columns];
        foreach (var thing in abronParent!.Children) {
            if (GetFloorByPos(thing.Position) is not { } tile) continue;
            // Under a bridge the water goes on.
            wet[tile.row, tile.col] |= thing.Tag == "Water";
            paved[tile.row, tile.col] = thing.Name == nameof(RoomSigns.Kind.Paving);
        }
        ground.Flood(wet);
        ground.Pave(paved);
        ground.VaryShade(curLevel);
        PaintLight(ground);
    }

    /// <summary>Shade lies around what stands in the field, and light below lanterns.</summary>
    private void PaintLight(Ground ground) {
        ground.Occlude(OfTiles(static tile => tile.CheckState() == FloorState.Barrier));
        var lanterns = ExTools.TraversingChild(Node, false).FindAll(static thing => thing.Name == Lantern);
        ground.SetLanterns(lanterns.ConvertAll(static lantern => lantern.Position + lantern.Right * LanternArm));
    }
}
