using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

/// <summary>The events of a run, through their panels.</summary>
public sealed class EventTests : RunWorld {
    private static UserDataManager Profile => UserDataManager.instance;
    private static List<Prop_Item> Props => [.. PropManager.instance.propList.Keys];

    public EventTests() => Enter();

    private T Meet<T>(Event_Type type) where T : BasePanel {
        Meetings.Open(type);
        screen.Wait(0.2f);
        return screen.Until<T>();
    }

    /// <summary>Goes on to a room of the run that has only this event.</summary>
    private void GoToRoom(int level, Event_Type type) {
        Level.Level = level - 1;
        Level.SwitchLevel(isFirst: false);
        OnlyEvent(Meetings.Row(type).Id);
    }

    private static void OnlyEvent(int id) => Level.curLevelData!.events = [new() { eventID = id, weight = 1 }];

    private void TouchLastEvent() {
        screen.Wait(0.7f);
        Hero.Node.Position = Level.eventGOList[^1].Position.Flat();
        Frames(3);
    }

    [Fact]
    public void Every_kind_of_event_is_met_in_ordinary_play_and_soldiers_lead_to_their_own_chapter() {
        var met = StaticGroup<LevelData>.Infos.Values.SelectMany(static room => room.events.Select(unit => (Room: room, Event: EventManager.GetEventInfoByID(unit.eventID)!))).ToList();
        Assert.Equal([Event_Type.咕噜噜转盘广告版], Enum.GetValues<Event_Type>().Except(met.Select(static pair => pair.Event.type)));
        Assert.All(met.Where(static pair => pair.Event.type == Event_Type.恶名通缉), static pair =>
            Assert.Equal((LevelType.Elite, pair.Room.chapter), (StaticGroup<LevelData>.Infos[pair.Event.scene].type, StaticGroup<LevelData>.Infos[pair.Event.scene].chapter)));
    }

    [Fact]
    public void An_angels_open_event_comes_back_after_a_restart_and_its_price_lasts() {
        GoToRoom(5, Event_Type.女巫的契约);
        TouchLastEvent();
        screen.Until<WitchPanel>(1);
        Assert.Equal((0, 0), (Time.Scale, Level.eventGOList.Count));
        Restart();
        Enter(goesOn: true);
        var witch = screen.Until<WitchPanel>(1);
        var (prop, skill) = ((Prop_Item)witch.itemList[0].Id, (Skill_Type)witch.itemList[3].Id);
        int price = Space.Round(PropInfo.Of(prop)!.value * Hero.baseMaxHp) + Space.Round(SkillTableInfo.Of(skill)!.value * Hero.baseMaxHp) + 50;
        foreach (string ware in (string[])["ware0", "ware1", "ware3", "ware1"]) screen.Tap("WitchPanel/" + ware);
        Assert.Equal($"- {price}", screen.Read("WitchPanel/amount"));
        screen.Tap("WitchPanel/accept");
        int maxHp = Hero.maxHp;
        Restart();
        Enter(goesOn: true);
        Assert.Null(Screen.Top);
        Assert.Equal((-price, maxHp, true, true), (EventManager.maxHp, Hero.maxHp, Props.Contains(prop), SkillManager.instance.IsHaveSkill(skill)));
    }

    [Fact]
    public void A_reward_of_props_and_a_lucky_stars_skill_go_on_after_a_restart() {
        GetPropPanel.Grant([Prop_Item.幸运星, Prop_Item.勇气]);
        GoOn();
        screen.Tap("GetPropPanel/take");
        screen.Until<ChooseSkillPanel>();
        GoOn();
        var card = screen.Until<ChooseSkillPanel>().chooseSKillItemsList[0].btnSkill;
        screen.Until(() => card.Interactable);
        screen.Tap(card);
        GoOn();
        Assert.Equal((null, 1), (Screen.Top, SkillManager.instance.skill_TypesList.Count));
        Assert.Equal([Prop_Item.幸运星, Prop_Item.勇气], Props);

        void GoOn() {
            Restart();
            Enter(goesOn: true);
        }
    }

    [Fact]
    public void A_blessing_that_was_paid_for_can_be_chosen_after_a_restart() {
        DesktopChannel.IsAcceptAdsPolicy = true;
        ADFairyPanel.Open(FairyOffer.Buff);
        Watch("ADFairyPanel");
        Restart();
        Enter(goesOn: true);
        var blessing = screen.Until<ADFairyPanel>(1).skill_TypesList[0];
        screen.Tap("ADFairyPanel/buff0");
        Restart();
        Enter(goesOn: true);
        Assert.Equal((null, true), (Screen.Top, SkillManager.instance.IsHaveSkill(blessing)));
    }

    [Fact]
    public void The_first_boss_brings_the_demon_with_an_extra_life_and_he_leaves_one_point_of_health() {
        Level.Level = 9;
        Level.SwitchLevel(isFirst: false);
        EventManager.PayMaxHp(Hero.maxHp - 100);
        EventManager.instance!.GetEvent();
        screen.Tap("DemonPanel/accept");
        Assert.Equal((1, true), (Hero.maxHp, SkillManager.instance.IsHaveSkill(Skill_Type.ADDITIONAL_LIFE)));
        OnlyEvent(Meetings.Row(Event_Type.仙女的祝福).Id);
        EventManager.instance.GetEvent();
        Assert.Equal((typeof(FairyPanel), (Event_Type)0), (Screen.Top!.GetType(), Record.OpenEvent.Value));
    }

    [Theory]
    [InlineData(Event_Type.仙女的祝福广告版, "accept", Prop_Item.屠龙剑)]
    [InlineData(Event_Type.捣蛋鬼的游戏, "play card2 take", Prop_Item.幸运星)]
    [InlineData(Event_Type.诅咒祭坛, "accept", Prop_Item.皇帝的新衣)]
    [InlineData(Event_Type.捣蛋鬼的游戏, "leave", null)]
    [InlineData(Event_Type.恶名通缉, "leave", null)]
    [InlineData(Event_Type.女巫的契约, "leave", null)]
    public void A_first_meeting_gives_its_own_prop_and_a_refusal_nothing(Event_Type type, string buttons, Prop_Item? prop) {
        Record.OpenEvent.Value = type;
        var panel = Meet<EventPanel>(type);
        foreach (string button in buttons.Split(' ')) screen.Tap($"{panel.Node.Name}/{button}");
        Assert.Equal(prop is null ? [] : [prop.Value], Props);
        Assert.Equal(((Event_Type)0, 0, prop is null ? 1 : 0), (Record.OpenEvent.Value, Level.isSoldierLevelID, Time.Scale));
    }

    [Fact]
    public void A_charm_wards_off_the_altars_curse_and_the_page_says_so() {
        PropManager.instance.AddProp(Prop_Item.蓝天仙子的祝福, isSave: true, isAdd: true);
        Meet<CursedAltarPanel>(Event_Type.诅咒祭坛);
        screen.Tap("CursedAltarPanel/accept");
        Assert.Contains("wards off", screen.Until<GetPropPanel>().text_PropDes.Value);
        Assert.Equal([Prop_Item.蓝天仙子的祝福], Props);
    }

    [Fact]
    public void Diamonds_buy_the_second_mystery_gift_and_the_witchs_wares() {
        FirstTime.isUsedFirstFairy.Use();
        Profile.DiamondValue = 1000;
        Meet<FairyPanel>(Event_Type.仙女的祝福广告版);
        screen.Tap("FairyPanel/accept");
        screen.Tap("GetPropPanel/take");
        Assert.Equal(990, Profile.DiamondValue);

        var wares = Meet<WitchPanel>(Event_Type.女巫的契约钻石版).itemList;
        var item = MaterialId.ItemOf(wares[0].Id)!.Value;
        var (items, pieces) = (Profile.UserItemNum(item), Profile.GetEquipCount.Value);
        foreach (string button in (string[])["ware0", "ware5", "accept"]) screen.Tap("WitchPanel/" + button);
        int price = StaticGroup<ItemInfo>.Infos[wares[0].Id].value + EquipInfo.Of(wares[5].Id)!.value;
        Assert.Equal((990 - price, items + 1, pieces + 1), (Profile.DiamondValue, Profile.UserItemNum(item), Profile.GetEquipCount.Value));
    }

    [Fact]
    public void The_fairies_and_the_altar_ask_for_an_ad() {
        DesktopChannel.IsAcceptAdsPolicy = true;
        screen.Until(static () => AdManager.instance.isAdsLoad);
        ADFairyPanel.Open(FairyOffer.Buff);
        var fairy = screen.Until<ADFairyPanel>();
        Assert.DoesNotContain(Skill_Type.TempREPLY_HP_Normal, fairy.skill_TypesList);
        Watch("ADFairyPanel");
        screen.Tap("ADFairyPanel/buff1");
        Assert.Equal((true, 1), (SkillManager.instance.IsHaveSkill(fairy.skill_TypesList[1]), Profile.CurAdFairyBuffCount.Value));

        Hero.currentHp = 1;
        ADFairyPanel.Open(FairyOffer.Health);
        Watch("ADFairyPanel");
        Assert.Equal(1 + Space.Round(0.4f * Hero.maxHp), Hero.currentHp);

        Meet<CursedAltarPanel>(Event_Type.诅咒祭坛);
        Watch("CursedAltarPanel");
        Assert.Equal((0, 1), (Props.Count, Time.Scale));
    }

    private void Watch(string panel) {
        screen.Until(static () => AdManager.instance.isAdsLoad);
        screen.Tap(panel + "/watch");
        Encounters.Watch(screen);
    }

    [Theory]
    [InlineData(2, 4, true)]
    [InlineData(6, 0, true)]
    [InlineData(-1, 5, false)]
    public void The_wheel_stops_on_the_slot_that_it_grants_and_offers_five_ad_spins_a_day(int slot, int adSpins, bool offersAd) {
        foreach (var (index, unit) in Meetings.Row(Event_Type.咕噜噜转盘).weightInfo.Index()) unit.weight = index == slot ? 1 : 0;
        DayImpression.GainTodaySubImpressionCount(LuckyTurntablePanel.AdSpinsToday, adSpins);
        var wheel = Meet<LuckyTurntablePanel>(Event_Type.咕噜噜转盘);
        var prize = wheel.itemList[Math.Max(slot, 0)];
        Record.OpenEvent.Value = Event_Type.咕噜噜转盘;
        screen.Tap("LuckyTurntablePanel/start");
        Assert.Equal((Event_Type)0, Record.OpenEvent.Value);
        screen.Until(() => wheel.CurState == LuckyTurntablePanel.State.Over);
        var topmost = wheel.ItemParent.GetAllBelow<Image>(inactive: true).Where(static image => image.Node.Name == "勾").MaxBy(static mark => mark.Node.Position.Y)!;
        Assert.Equal((true, Math.Max(slot, 0)), (topmost.Node.Active, topmost.Node.Parent!.SiblingIndex));
        screen.Wait(2);
        if (prize.Kind == EventRewardKind.Prop) {
            Assert.Equal([(Prop_Item)prize.Id], Props);
            screen.Tap("GetPropPanel/take");
            Frames(3);
        }
        else Assert.Equal(prize.Num, Record.BattleCoin.Value);
        Assert.Equal(offersAd, Screen.Top is LuckyTurntablePanel { isAd: true });
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(3, true)]
    [InlineData(6, false)]
    public void A_spin_that_was_cut_short_has_drawn_its_prize(int slot, bool isAd) {
        GoToRoom(5, Event_Type.咕噜噜转盘);
        foreach (var (index, unit) in Meetings.Row(Event_Type.咕噜噜转盘).weightInfo.Index()) unit.weight = index == slot ? 1 : 0;
        TouchLastEvent();
        var wheel = screen.Until<LuckyTurntablePanel>(1);
        if (isAd) wheel.Init(ad: true);
        var prize = wheel.itemList[slot];
        long before = Owned(prize);
        wheel.StartTurn();
        Frames(20);
        Assert.Equal(before, Owned(prize));
        for (int time = 0; time < 2; time++) {
            Restart();
            Enter(goesOn: true);
            Assert.Equal((before + prize.Num, false), (Owned(prize), Screen.Top is LuckyTurntablePanel));
        }

        static long Owned(EventReward reward) => reward.Kind switch {
            EventRewardKind.Coins => Record.BattleCoin.Value,
            EventRewardKind.Diamonds => Profile.DiamondValue,
            EventRewardKind.Skill => SkillManager.instance.LevelOf((Skill_Type)reward.Id),
            _ => PropManager.instance.propList.GetValueOrDefault((Prop_Item)reward.Id),
        };
    }

    [Theory]
    [InlineData(12)]
    [InlineData(60)]
    [InlineData(144)]
    public void A_spin_is_equally_long_at_any_frame_rate(int framesPerSecond) {
        var wheel = Meet<LuckyTurntablePanel>(Event_Type.咕噜噜转盘);
        screen.Tap("LuckyTurntablePanel/start");
        float began = Time.Real;
        new Screen(() => Loop.Frame(1f / framesPerSecond)).Until(() => wheel.CurState == LuckyTurntablePanel.State.Over);
        Assert.InRange(Time.Real - began, 4.9f, 5.5f);
    }

    [Theory]
    [InlineData(Event_Type.仙女的祝福广告版, "accept")]
    [InlineData(Event_Type.女巫的契约钻石版, "ware0 accept")]
    public void Too_few_diamonds_lead_to_the_shop_and_back_to_the_same_offer(Event_Type type, string buttons) {
        FirstTime.isUsedFirstFairy.Use();
        Profile.DiamondValue = 0;
        var panel = Meet<EventPanel>(type);
        foreach (string button in buttons.Split(' ')) screen.Tap($"{panel.Node.Name}/{button}");
        long bought = BuyDiamondsAndLeaveShop();
        Assert.Equal((panel, 0), (Screen.Top, Time.Scale));
        screen.Tap($"{panel.Node.Name}/accept");
        Assert.InRange(Profile.DiamondValue, 0, bought - 1);
    }

    [Fact]
    public void The_month_card_makes_gift_and_double_free_and_saves_their_free_trials() {
        MonthCardVIPManager.instance.AddMonthCardVip(MonthCardVIPManager.CardDays, MonthCardVIPManager.Animated);
        long diamonds = Profile.DiamondValue;
        Meet<FairyPanel>(Event_Type.仙女的祝福广告版);
        screen.Tap("FairyPanel/accept");
        screen.Tap("GetPropPanel/take");
        var chest = UIManager.Instance.Push<CustomsRewardPanel>(UIPanelType.CUSTOMS_REWARD_PANEL)!;
        screen.Tap("CustomsRewardPanel/free");
        Assert.Equal((diamonds, 2, false, false), (Profile.DiamondValue, chest.equipNum, FirstTime.isUsedFirstFairy.IsUsed(), FirstTime.isUsedFirstDouble.IsUsed()));
    }

    [Theory]
    [InlineData(SchemaType.NormalSchema, true)]
    [InlineData(SchemaType.HeroSchema, false)]
    [InlineData(SchemaType.HellSchema, false)]
    public void No_event_gives_a_prop_that_is_closed_in_its_mode(SchemaType mode, bool isMirrorOpen) {
        Level.curSchemaType = mode;
        var drawn = StaticGroup<EventTableInfo>.Infos.Values.SelectMany(static row => row.RandomPorp(PlayerRole.ALIBABA, EventTableInfo.AnyProp, 200)).ToHashSet();
        Assert.Equal((isMirrorOpen, true), (drawn.Contains(Prop_Item.魔镜), drawn.Contains(Prop_Item.阿里巴巴专属)));
    }

    [Fact]
    public void No_event_sticks_when_its_libraries_have_run_out() {
        foreach (var flag in Enum.GetValues<FirstTime>()) flag.Use();
        Profile.DiamondValue = 1000;
        journey.Chooser.Encounters.Daring = 1;
        DayImpression.GainTodaySubImpressionCount(LuckyTurntablePanel.AdSpinsToday, 5);
        foreach (var type in Enum.GetValues<Event_Type>()) {
            var row = Meetings.Row(type);
            (row.item, row.skill, row.scroll, row.equip) = ([], [], [], []);
            Meetings.Open(type);
            screen.Until(() => {
                journey.Chooser.Answer(screen);
                return Screen.Top is null;
            });
        }
        Assert.Equal((0, 1, true), (Props.Count, Time.Scale, SkillManager.instance.IsHaveSkill(Skill_Type.HP_UP)));
    }

    [Theory]
    [InlineData("""{"7": {"id": 7, "type": 11}}""", "type '11'")]
    [InlineData("""{"7": {"id": 7, "type": 1, "weightInfo": "1|50|1"}}""", "8 slots")]
    [InlineData("""{"7": {"id": 7, "type": 5, "item": "99|1"}}""", "no prop 99")]
    [InlineData("""{"7": {"id": 7, "type": 4, "weightInfo": "3|1|1", "scene": 10128}}""", "no elite room")]
    [InlineData("{}", "no event 7")]
    public void A_wrong_event_is_named_and_the_fairy_stands_in(string table, string fault) {
        var rows = new Dictionary<int, EventTableInfo>();
        DataCoder.ReloadIntDictFromJsonDataGroup(rows, Json.Parse(table)!, static cell => ((StaticInfo)cell.ObjectInstance!).OnFieldLoadProgress(cell));
        foreach (var (id, row) in rows) StaticGroup<EventTableInfo>.Infos[id] = row;
        OnlyEvent(7);
        EventManager.instance!.GetEvent();
        Assert.IsType<FairyPanel>(Screen.Top);
        Assert.Contains(fault, Assert.Single(journey.Errors));
        journey.Forgive();
    }
}
