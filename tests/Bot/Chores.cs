namespace Lanternwood.Bot;

/// <summary>What a player does in the menu between two runs, with the pointer, from the chapter page and back to it. It buys no pack.</summary>
/// <param name="favourite">No diamond goes into chests or promotions until this hero is bought.</param>
public sealed class Chores(MenuHand hand, PlayerRole? favourite) {
    /// <summary>Diamonds that are kept for revivals, and those that are kept for promotions besides.</summary>
    private const int Reserve = 120, Savings = 1000;

    private readonly Screen screen = hand.Screen;
    private readonly GearChores gear = new(hand);

    private static UserDataManager Profile => UserDataManager.instance;
    private bool IsSaving => favourite is { } hero && !Profile.HaveRole(hero);
    private long SpareDiamonds => IsSaving ? 0 : Profile.DiamondValue - Reserve;

    public void DoAll() {
        hand.AnswerPopUps();
        ClaimChapterRewards();
        ClaimTasks();
        OpenChests();
        BuyHeroes();
        gear.Promote(SpareDiamonds);
        screen.OpenHeroScreen();
        screen.Wait(1);
        LearnTalents();
        Train();
        gear.Improve();
        hand.Go("RoleDetail/back");
        hand.Go("tabBar/chapters");
    }

    private void ClaimChapterRewards() {
        if (!screen.IsShown("Chapters/rewards/Badge") || ChapterSelect.instance!.curSchemaType == SchemaType.EndlessSchema) return;
        screen.Tap("Chapters/rewards");
        screen.Wait(1);
        MenuHand.Repeat(() => screen.IsShown("ChapterLevel/claim"), () => hand.Do("chapter reward", "ChapterLevel/claim"));
        hand.AnswerPopUps();
    }

    /// <summary>The daily gift, and the rungs on the page where the hero's ladder opens.</summary>
    public void ClaimEndlessRewards() {
        hand.AnswerPopUps();
        hand.Go("Chapters/rewards");
        var panel = screen.Until<EndlessPanel>();
        if (EndlessManager.DailyGiftState == RungState.Claimable) hand.Do("endless reward", "EndlessPanel/dailyGift");
        var ladder = panel.ItemDic[Profile.PlayerChooseRole.Value];
        screen.ScrollTo(ladder.Node);
        foreach (var rung in ladder.ItemList.Where(static rung => rung.IsCanGet() == RungState.Claimable)) {
            MenuHand.Repeat(() => HitTest.IsClipped(rung.giftButton.Node), () => {
                screen.Tap(ladder.rightBtn);
                screen.Wait(1);
            });
            screen.Tap(rung.giftButton);
            hand.Count("endless reward");
            hand.AnswerPopUps(downTo: panel);
        }
        hand.AnswerPopUps();
    }

    private void ClaimTasks() {
        if (!screen.CanTap("Chapters/tasks")) return;
        screen.Tap("Chapters/tasks");
        var panel = screen.Until<TaskAndAchivePanel>();
        screen.Wait(1);
        ClaimEach("task", () => panel.taskAndAchieves.Find(static row =>
            row.Active && TaskAndAchiveManager.oneDayTaskStates.Value[row.taskAndAchieveID].taskState == TaskAchieveState.已完成)?.btn_get.Node);
        ClaimEach("task box", () => panel.activeRewards.Find(static box => box.taskAchieveState == TaskAchieveState.已完成)?.Node.GetBelow<Button>()!.Node);
        if (panel.go_redPoint_achive.Active) {
            hand.Go("achievementsPage");
            foreach (var (tab, dot) in panel.redPoints.Index().Where(static pair => pair.Item.Active)) {
                screen.Tap(dot.GetAbove<Button>()!);
                screen.Wait(0.3f);
                ClaimEach("achievement", () => panel.scrollViews[tab].Content!.GetBelow<TaskAndAchieve>() is { btn_get.Active: true } top
                    && TaskAndAchiveManager.activeAchieveDatas.Value[top.taskAndAchieveID].state == TaskAchieveState.已完成 ? top.btn_get.Node : null);
            }
        }
        screen.Tap("TaskAndAchievePanel/close");
        hand.AnswerPopUps();

        void ClaimEach(string what, Func<Node?> next) => MenuHand.Repeat(() => next() is not null, () => {
            screen.Tap(next()!);
            hand.Count(what);
            hand.AnswerPopUps(downTo: panel);
        });
    }

    /// <summary>Each one that an ad opens. Diamonds go into the master's chest only while it holds pieces of the class that is worn.</summary>
    private void OpenChests() {
        hand.Go("tabBar/shop");
        foreach (string chest in (string[])["freeBox", "braveBox", "masterBox"]) {
            if (screen.IsShown($"{chest}/open/AdImage") && screen.CanTap($"{chest}/open")) Open("ad chest", chest);
        }
        int price = StaticGroup<BoxInfo>.GetStaticInfoById((int)BoxType.大师宝箱 + 1)!.diamondNum[0];
        if (EquipManager.instance.GetLevelClass() == 1 && SpareDiamonds >= price && screen.CanTap("masterBox/open")) Open("bought chest", "masterBox");
        hand.Go("tabBar/chapters");

        void Open(string what, string chest) {
            hand.TapAndAgree($"{chest}/open");
            if (Screen.Top is BoxOpenPanel) hand.Count(what);
            hand.AnswerPopUps();
        }
    }

    /// <summary>Stops sooner when the day's ads are used up.</summary>
    public void WatchAdsForEnergy(Func<bool> until) {
        var energy = MainUI.instance!.energyClock;
        bool isOffered = true;
        MenuHand.Repeat(() => isOffered && !until(), () => {
            int before = energy.NowEnergy;
            screen.Tap("topBar/energy");
            screen.Wait(1);
            if (screen.CanTap("forAd/buy")) hand.TapAndAgree("forAd/buy");
            hand.AnswerPopUps();
            isOffered = energy.NowEnergy > before + 1;
            if (isOffered) hand.Count("energy ad");
        });
    }

    /// <summary>Collects those that are back, and sends all free heroes to the latest chapters.</summary>
    public void SendExpeditions() {
        if (!ChapterManager.HasFinished(SchemaType.NormalSchema, 1)) return;
        hand.Go("tabBar/mopUp");
        hand.Go("sail");
        var panel = screen.Until<MopUpPanel>();
        var rows = panel.Node.GetAllBelow<MopUpItem>().OrderByDescending(static row => row.chapterId).ToList();
        foreach (var row in rows.Where(static row => row.chapterMopUpState == ChapterMopUpState.MopUpEnd)) {
            screen.ScrollTo(row.Node);
            screen.Tap(row.goMopUpEnd.GetBelow<Button>()!);
            hand.Count("expedition");
            hand.AnswerPopUps(downTo: panel);
        }
        foreach (var row in rows.Where(static row => row is { chapterMopUpState: ChapterMopUpState.CanMopUp, btn_selectHeroBtn.Interactable: true })) {
            if (Enum.GetValues<PlayerRole>().Where(IsFree).ToList() is not [var hero, ..]) break;
            screen.ScrollTo(row.Node);
            screen.Tap(row.btn_selectHeroBtn);
            var card = screen.Until<MopUpChooseHeroPanel>().Node.GetAllBelow<MopUpChooseHeroItem>().Find(card => card.playerRole == hero)!;
            screen.Wait(0.6f);
            screen.Tap(card);
            hand.Go("begin");
        }
        hand.AnswerPopUps();
        hand.Go("tabBar/chapters");

        static bool IsFree(PlayerRole hero) => Profile.HaveRole(hero) && DynamicMopUpRoleState.Of(hero)!.playerMopUpState == PlayerMopUpState.NotMopUp;
    }

    /// <summary>The favourite as soon as he can be paid. Others, who only go on expeditions, when diamonds have piled up.</summary>
    private void BuyHeroes() {
        if (favourite is { } wanted && Profile.PlayerChooseRole.Value != wanted && (!IsSaving || Profile.DiamondValue >= Price(wanted))) {
            BuyIfLocked(wanted);
            hand.Go("RoleDetail/choose");
            screen.Wait(1);
        }
        if (Enum.GetValues<PlayerRole>().Where(static hero => !Profile.HaveRole(hero)).OrderBy(Price).ToList() is not [var cheapest, ..]) return;
        if (SpareDiamonds < Price(cheapest) + Savings) return;
        BuyIfLocked(cheapest);
        hand.Go("RoleDetail/back");
        hand.Go("tabBar/chapters");

        static int Price(PlayerRole hero) => RoleDataInfo.Of(hero)!.Price ?? 0;
    }

    /// <summary>Ends on the hero's screen.</summary>
    private void BuyIfLocked(PlayerRole hero) {
        hand.Go("tabBar/heroes");
        var card = Node.AllInScene<RoleInfoPanel>().First(card => card is { Node.ActiveInTree: true, isOpen: true } && card.playerRole == hero);
        screen.ScrollTo(card.Node);
        screen.Tap(card.btn_role);
        screen.Wait(1);
        if (Profile.HaveRole(hero)) return;
        hand.TapAndAgree("RoleDetail/buy");
        hand.Count("hero");
        hand.AnswerPopUps();
    }

    private void LearnTalents() {
        if (!screen.IsShown("RoleDetail/talents/news")) return;
        hand.Go("RoleDetail/talents");
        MenuHand.Repeat(() => screen.IsShown("TalentPage/learn") && Profile.CoinValue >= Profile.TalentCurLevel.Value.cost, () => {
            hand.Do("talent", "TalentPage/learn");
            screen.Wait(2);
        });
        screen.Tap("TalentPage/close");
    }

    private void Train() {
        if (!CanTrain()) return;
        hand.Go("tabs/growth");
        MenuHand.Repeat(CanTrain, () => {
            screen.Until(() => screen.CanTap("RoleDetail/train"));
            hand.Do("training", "RoleDetail/train");
        });
        screen.Wait(2);
        hand.Go("tabs/gear");

        static bool CanTrain() => RoleAttributeUpManager.instance.CanGrow(Profile.PlayerChooseRole.Value);
    }
}
