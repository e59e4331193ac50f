namespace Lanternwood.Game;

// What drops, when a room counts as cleared, and what stands on its floor then.
partial class LevelManager {
    private const float DropGap = 0.05f, Throw = 0.4f, ThrowHeight = 15, DoorDelay = 0.2f, EventDelay = 2;
    private const float SinkHeight = 5, SinkTime = 0.5f, GrowTime = 0.2f, EventTilt = 15, ChestRest = 0.6f;

    /// <summary>Lets things drop where an enemy died, or out of a chest.</summary>
    public void CreateCoinAndHeart(int num, RewardItemType type, Node source,
        int effectValue = 0, bool isEnemy = true, EquipItemInfo? equipItemInfo = null) {
        for (int i = 0; i < num; i++) {
            if (MakeDrop(type, effectValue, isEnemy, equipItemInfo) is { } drop) Fling(drop, source, i * DropGap);
        }
    }

    private RewardItem? MakeDrop(RewardItemType type, int effectValue, bool isEnemy, EquipItemInfo? equip) {
        string? name = type switch {
            RewardItemType.金币 => "Item_coin",
            RewardItemType.红心 => "Item_addhp",
            RewardItemType.钻石 => "Item_Diamond",
            RewardItemType.卷轴 => "Item_Part",
            RewardItemType.宝石 => "Item_Equip",
            RewardItemType.洗练石 => "Item_Stone",
            RewardItemType.勋章 => "Item_Medal",
            _ => null,
        };
        if (name is null) return null;
        var node = ObjectPool.GetInstance().GetObj(name, default, Quaternion.Identity, MapManager.instance.coinRedHeartParent);
        if (node?.Get<RewardItem>() is not { } drop) return null;
        drop.rewardItemType = type;
        drop.isEnemy = isEnemy;
        switch (type) {
            case RewardItemType.金币: coinList.Add(drop.Node); break;
            case RewardItemType.红心: drop.effectValue = effectValue; break;
            case RewardItemType.卷轴:
                drop.equipPart = (EquipPart)Rng.Game.Through(1, 6);
                drop.ChangeImage((int)drop.equipPart);
                scrollDropNum++;
                break;
            case RewardItemType.宝石: SetEquip(drop, equip ?? EquipManager.instance.RandomOneEquip(chapter)); break;
            case RewardItemType.洗练石:
                Hero.stoneDropNum++;
                break;
            case RewardItemType.勋章:
                Hero.medalDropNum++;
                break;
        }
        if (type is RewardItemType.钻石 or RewardItemType.洗练石 or RewardItemType.勋章) MusicManager.PlaySound("Sound/掉落_钻石");
        else if (type == RewardItemType.卷轴) MusicManager.PlaySound("Sound/掉落_卷轴");
        else if (type == RewardItemType.宝石) MusicManager.PlaySound("Sound/掉落_装备");
        if (levelPass == 1) drop.Take();
        return drop;
    }

    private void SetEquip(RewardItem drop, EquipItemInfo equip) {
        drop.equipType = (EquipType)equip.type;
        drop.equipLv = IsEndless ? UserDataManager.instance.AccountInfo.Value.accountLv / 10 * 10 : equip.equipLv;
        drop.effectValue = equip.quality;
        drop.ChangeTrailRenderer(equip.quality);
        drop.ChangeImage(equip.quality, equip.equipLv / 10 + 1);
        gemDropNum++;
        if (drop.isEnemy) return;
        Record.EquipItemList.Value.Add(equip);
        Record.EquipItemList.Save();
    }

    /// <summary>Throws a drop up, to land on a free tile nearby.</summary>
    private static void Fling(RewardItem drop, Node source, float later) {
        var node = drop.Node;
        node.Position = source.Position;
        node.Rotation = Quaternion.Identity;
        drop.trailRenderer?.Enabled = false;
        drop.isThrown = true;
        MusicManager.PlaySound("Sound/sound_coin");
        Vector3 from = node.Position;
        Vector3 top = from + new Vector3(0, ThrowHeight, 0);
        Vector3 to = GetPos(source);
        float time = later + Throw;
        Tween.Timer(node, time)
            .OnUpdate(share => {
                float flown = (share * time - later) / (Throw / 2);
                float left = 1 - MathF.Max(flown, 0);
                // Slowest at the top, as anything thrown.
                node.Position = flown <= 1
                    ? Space.Lerp(from, top, 1 - left * left)
                    : Space.Lerp(top, to, flown - 1) with { Y = Space.Lerp(top.Y, to.Y, left * left) };
            })
            .OnComplete(() => drop.isThrown = false);
    }

    /// <summary>Where a drop comes to lie.</summary>
    public static Vector3 GetPos(Node source) {
        const int LandingTries = 100;
        var place = source.Position;
        for (int i = 0; i < LandingTries; i++) {
            place = source.LocalPosition + new Vector3(0.5f + Rng.Game.Range(-3, 3), 0, 0.5f + Rng.Game.Range(-3, 3));
            if (LevelFloor.instance.GetFloorByPos(place) is { } tile && !tile.CheckBarrier()) break;
        }
        return place;
    }

    /// <summary>Call it whenever an enemy has died or left: after the last one the room is cleared and pays the hero, once.</summary>
    public void ClearRoomIfEmpty() {
        if (havePassLevel || EnemyManager.instance.GetEnemyCount() != 0) return;
        CheckLevelPass();
        CoinFly();
        SaveAsPassed();
    }

    /// <summary>Gives the hero the room's experience and its coins, or those of its chest, and lets the drops fly to him.</summary>
    public void CoinFly(int chestCoins = 0) {
        Hero.isCoinFly = true;
        bool isBoss = curLevelData?.type == LevelType.Boss;
        addEp = ChapterManager.Row(chapter)?.exp ?? 0;
        if (isBoss && !IsEndless) addEp *= 2;
        if (!isBoss && GameManager.instance.curLevelFloor is { isGuide: true }) addEp = 0;
        Hero.lastLevel = Hero.currentLevel;
        Hero.PlayerEpUp(addEp, chestCoins);
    }

    /// <summary>Opens the door once no enemy is left, and decides what else the room has to give.</summary>
    public void CheckLevelPass() {
        if (havePassLevel || EnemyManager.instance.GetEnemyCount() != 0) return;
        float health = (float)Hero.currentHp / Hero.maxHp;
        switch (curLevelData?.type) {
            case LevelType.Boss when IsEndless:
                PassWith((Level - 30) % 40 == 0 ? FloorEvent.Fairy : FloorEvent.None);
                break;
            case LevelType.Boss when Level >= ChapterManager.GetChapterLevelNum(chapter):
                PassWith(UserDataManager.instance.CurSchemaIsChallenge.Value ? FloorEvent.None : FloorEvent.Chest);
                break;
            case LevelType.Boss:
                PassWith(health >= 0.8f || Rng.Game.Value() <= 0.2f ? FloorEvent.QuestionMark : FloorEvent.Fairy);
                break;
            case LevelType.Normal when !IsEndless:
                bool isHurt = health <= 0.3f && Level % 10 is not (0 or 4 or 9);
                bool isLucky = Rng.Game.Value() <= 0.02f;
                if (isHurt) CreateEventTrigger(FloorEvent.HealFairy, isFloorTop: true);
                // One at a time: both would stand on the same spot.
                PassWith(isLucky && eventGOList.Count == 0 ? FloorEvent.Fairy : FloorEvent.None, isHurt);
                break;
            default:
                PassWith(FloorEvent.None);
                break;
        }
    }

    private void PassWith(FloorEvent floorEvent, bool hasEvent = false) {
        if (floorEvent != FloorEvent.None) CreateEventTrigger(floorEvent, isFloorTop: true);
        LevelPass(hasEvent || floorEvent != FloorEvent.None);
    }

    public void LevelPass(bool hasEvent) {
        TaskAndAchiveManager.AddPassLevelCount(1);
        havePassLevel = true;
        lastLevel = Level;
        if (IsEndless) PassEndless();
        Record.KillBossNum.Value = Hero.killBossNum;
        Record.KillNum.Value = Hero.killNum;
        Record.PlayGameTime.Value = Hero.gameTime;
        Tween.Timer(this, hasEvent ? EventDelay : DoorDelay).Unscaled().OnComplete(static () => {
            if (GameManager.instance.curLevelFloor.Alive()) GameManager.instance.curLevelFloor.OpenDoor(isEndless: false);
        });
        if (curLevelData?.type == LevelType.Elite) RewardElite();
        else if (curLevelData?.type == LevelType.Boss && IsEndless && Level % endlessStageNumChapter == 0)
            ChooseSkillPanel.Deal(CardKind.Prop, propNum: 1);
        MainGamePanel.instance?.HideBossHp();
    }

    /// <summary>
    /// From now on a continued run begins in this room, without enemies and
    /// drops: what lies on the floor, or drops later, is the hero's at once.
    /// </summary>
    public void SaveAsPassed() {
        foreach (var drop in Node.AllInScene<RewardItem>()) drop.Take();
        levelPass = 1;
        Record.Save();
    }

    /// <summary>Whoever beats an elite for the first time gets the doll that dies in his place.</summary>
    private static void RewardElite() {
        var bounty = EventManager.instance?.GetFirstItem(Prop_Type.GAIN) ?? EventReward.Fallback;
        bounty = FirstTime.FirstSoldierEvent.UseFor(Prop_Item.替身玩偶) ?? bounty;
        bounty.GrantAndClose();
        Record.Bounty.Value = 0;
        Hero.eliteLevelNum++;
    }

    private void PassEndless() {
        PropManager.instance.ConsumeBuffProp();
        Hero.AdditionTrigger(new(AdditionType.SpeedUp, 1.5f, 10));
        int passed = Level;
        GameManager.instance.ReportEndlessScore(passed, isReported => {
            if (!isReported || !Hero.Alive() || passed <= Record.lastReportSuccessEndlessScore.Value) return;
            Log.Message($"无尽上传分数: 上传分数成功 {passed}");
            Record.lastReportSuccessEndlessScore.Value = passed;
        });
        if (passed != 20 * scrollMaxNum + 5 * scrollMaxNum * (scrollMaxNum - 1) / 2) return;
        scrollMaxNum++;
        gemMaxNum++;
    }

    /// <summary>Puts something to touch into the room, unless this player may not meet it.</summary>
    public void CreateEventTrigger(FloorEvent type, bool isFloorTop) {
        if (GameManager.instance.curLevelFloor is { isGuide: false } && MayMeet(type)) PlaceEvent(type, isFloorTop);
    }

    /// <summary>What was left on the floor when the run was closed. The hero stands back from it.</summary>
    private void PutBack(FloorEvent type) {
        Hero.ResetPos(StartPlace.Entry);
        if (curLevelData!.type == LevelType.Angel) CreateHPAndEvent();
        else PlaceEvent(type, isFloorTop: curLevelData.type != LevelType.First);
    }

    private void PlaceEvent(FloorEvent type, bool isFloorTop) {
        Record.StandingEvent.Value = type;
        var room = GameManager.instance.curLevelFloor!;
        string kind = type switch {
            FloorEvent.QuestionMark => "WENHAO",
            FloorEvent.Chest => "PassChapterBox",
            FloorEvent.Fairy => "WENHAOTemp",
            _ => "WENHAOTempReplyHP",
        };
        if (Templates.Load("PropEvent/" + kind) is not { } template) return;
        // The chest's clip plays its own sound when it lands.
        if (type != FloorEvent.Chest) MusicManager.PlaySoundA("Sound/sound_event");
        var place = isFloorTop ? room.GetMidTopPos(type is FloorEvent.Fairy or FloorEvent.HealFairy ? 2 : 3) : SpawnPoint(room, 0);
        if (type == FloorEvent.Chest) PlaceChest(template, place);
        // Before the gate they hover, to be seen from afar.
        else PlaceEvent(template, isFloorTop ? place + Vector3.UnitY : place);
    }

    private bool MayMeet(FloorEvent type) {
        const string Today = "AdFairyReplyHpCount";
        const int MostToday = 2, LeastRuns = 4, LastRoom = 40;
        var profile = UserDataManager.instance;
        if (type == FloorEvent.Fairy) {
            var best = profile.BestScore.Value;
            if (best.maxChapter < 2 && best is not { maxChapter: 1, maxLv: >= maxLevel }) return false;
            if (!IsEndless && profile.CurAdFairyCount.Value != 0) return false;
            profile.AddCurAdFairyCount();
        }
        else if (type == FloorEvent.HealFairy) {
            if (profile.GameNumber.Value < LeastRuns || DayImpression.GetTodaySubImpressions(Today) > MostToday) return false;
            if (!IsEndless && (profile.CurAdFairyReplyHpCount.Value != 0 || Level > LastRoom)) return false;
            DayImpression.GainTodaySubImpressionCount(Today, 1);
            profile.AddCurAdFairyReplyHpCount();
        }
        return true;
    }

    /// <summary>The choice of an angel's room: health, or a surprise.</summary>
    public void CreateHPAndEvent() {
        Record.StandingEvent.Value = FloorEvent.QuestionMark;
        var room = GameManager.instance.curLevelFloor!;
        if (Templates.Load("PropEvent/JIAHAO") is { } heal) PlaceEvent(heal, SpawnPoint(room, 0));
        if (Templates.Load("PropEvent/WENHAO") is { } surprise) PlaceEvent(surprise, SpawnPoint(room, 1));
    }

    private static Vector3 SpawnPoint(LevelFloor room, int index) =>
        room.monsterPos[room.data.wave - 1][index] * new Vector3(1, 1, LevelFloor.Stretch);

    /// <summary>Grows above its place, sinks there, and cannot be triggered until it has landed.</summary>
    private void PlaceEvent(Template template, Vector3 place) {
        var made = MakeEvent(template, place + new Vector3(0, SinkHeight, 0), Space.Turn(EventTilt, 0, 0));
        made.LocalScale = Vector3.Zero;
        Tween.Scale(made, 1, GrowTime).Ease(Ease.OutBack);
        Tween.Position(made, Axis.Y, place.Y, SinkTime).Ease(Ease.Linear).OnComplete(() => MakeTouchable(made));
    }

    /// <summary>Its own clip lets it land.</summary>
    private void PlaceChest(Template template, Vector3 place) {
        var chest = MakeEvent(template, place, Space.Yaw(180));
        Tween.Timer(chest, ChestRest).OnComplete(() => MakeTouchable(chest));
        chest.Get<PassChapterBox>()?.CreateBox();
    }

    private Node MakeEvent(Template template, Vector3 place, Quaternion rotation) {
        var made = template.Make(place, rotation, MapManager.instance.monsterParent);
        made.Get<Collider>()?.Kind = ColliderKind.Solid;
        eventGOList.Add(made);
        return made;
    }

    private static void MakeTouchable(Node made) {
        if (made.Alive()) made.Get<Collider>()?.Kind = ColliderKind.Trigger;
    }

    /// <summary>Removes the floor events that were not taken.</summary>
    public void DestroyALLEvent() {
        const float Wait = 0.1f, Away = 0.15f, Shrink = 0.06f, Way = 30;
        // The menu finds nothing when the program starts, but a saved run still has what stands in its room.
        if (eventGOList.Count > 0) Record.StandingEvent.Value = FloorEvent.None;
        for (int i = eventGOList.Count - 1; i >= 0; i--) {
            var gone = eventGOList[i];
            eventGOList.RemoveAt(i);
            if (!gone.Alive()) continue;
            gone.Get<Collider>()?.Enabled = false;
            Tweens.Kill(gone);
            Tween.Sequence(gone).Unscaled().Wait(Wait)
                .Append(Tween.Position(gone, gone.Position + gone.Forward * Way, Away).Ease(Ease.Linear))
                .Join(Tween.Scale(gone, gone.LocalScale - new Vector3(0.9f, 0, 0.9f), Shrink).Ease(Ease.Linear))
                .Call(() => {
                    if (gone.Alive()) gone.Destroy();
                });
        }
    }
}
