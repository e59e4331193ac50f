namespace Lanternwood.Bot;

/// <summary>What a player does in the menu between two runs, with the pointer. It buys no pack.</summary>
/// <param name="done">Counts what was done, by name.</param>
public sealed class Chores(Screen screen, Dictionary<string, int> done) {
    private const int MaxRepeats = 100, MaxPopUpSteps = 600, DiamondsForChest = 450;
    /// <summary>A pop-up gets the first of these that it offers.</summary>
    private static readonly string[] answers = ["take", "signIn", "claim", "open", "ok", "confirm", "done", "close"];

    private static UserDataManager Profile => UserDataManager.instance;
    private static EquipManager Equipment => EquipManager.instance;

    /// <summary>From the chapter page, and back to it.</summary>
    public void DoAll() {
        ClaimChapterRewards();
        ClaimTasks();
        OpenChests();
        screen.OpenHeroScreen();
        screen.Wait(1);
        LearnTalents();
        Merge();
        if (screen.IsShown("wearBest/news")) Do("wear best", "wearBest");
        Upgrade();
        screen.Tap("RoleDetail/back");
        screen.Wait(0.5f);
        screen.Tap("tabBar/chapters");
        screen.Wait(0.5f);
    }

    /// <summary>Takes what the panels above this one offer, until none is left or about to come.</summary>
    public void AnswerPopUps(BasePanel? downTo = null) {
        for (int step = 0; step < MaxPopUpSteps; step++) {
            screen.Wait(0.4f);
            if (screen.IsShown("ChannelAd")) Encounters.Watch(screen);
            else if (Screen.Top is { } panel && panel != downTo) Answer(panel);
            else if (!screen.IsShown(MainUI.BlockerName)) return;
        }
        throw new ScreenException("the pop-ups do not end");
    }

    private void Answer(BasePanel panel) {
        // It needs no account, and gives up a run that was left unfinished.
        if (panel is AlertPanel question) screen.Tap(question.cancelButton.Active ? question.cancelButton : question.confirmButton);
        else if (answers.Select(name => $"{panel.Node.Name}/{name}").FirstOrDefault(screen.CanTap) is { } button) screen.Tap(button);
    }

    private void ClaimChapterRewards() {
        if (!screen.IsShown("Chapters/rewards/Badge")) return;
        screen.Tap("Chapters/rewards");
        screen.Wait(1);
        Repeat(() => screen.IsShown("ChapterLevel/claim"), () => Do("chapter reward", "ChapterLevel/claim"));
        AnswerPopUps();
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
            screen.Tap("achievementsPage");
            screen.Wait(0.5f);
            foreach (var (tab, dot) in panel.redPoints.Index().Where(static pair => pair.Item.Active)) {
                screen.Tap(dot.GetAbove<Button>()!);
                screen.Wait(0.3f);
                ClaimEach("achievement", () => panel.scrollViews[tab].Content!.GetBelow<TaskAndAchieve>() is { btn_get.Active: true } top
                    && TaskAndAchiveManager.activeAchieveDatas.Value[top.taskAndAchieveID].state == TaskAchieveState.已完成 ? top.btn_get.Node : null);
            }
        }
        screen.Tap("TaskAndAchievePanel/close");
        AnswerPopUps();

        void ClaimEach(string what, Func<Node?> next) => Repeat(() => next() is not null, () => {
            screen.Tap(next()!);
            Count(what);
            AnswerPopUps(downTo: panel);
        });
    }

    /// <summary>The free one, and the master's chest for diamonds that no revival needs.</summary>
    private void OpenChests() {
        screen.Tap("tabBar/shop");
        screen.Wait(0.5f);
        if (screen.CanTap("freeBox/open")) Open("free chest", "freeBox/open");
        if (Profile.DiamondValue >= DiamondsForChest && screen.CanTap("masterBox/open")) Open("master chest", "masterBox/open");

        void Open(string what, string button) {
            TapAndAgree(button);
            if (Screen.Top is BoxOpenPanel) Count(what);
            AnswerPopUps();
        }
    }

    /// <summary>Does nothing once the day's ads are used up.</summary>
    public void WatchAdForEnergy() {
        var energy = MainUI.instance!.energyClock;
        int before = energy.NowEnergy;
        screen.Tap("topBar/energy");
        screen.Wait(1);
        if (screen.CanTap("forAd/buy")) TapAndAgree("forAd/buy");
        AnswerPopUps();
        if (energy.NowEnergy > before + 1) Count("energy ad");
    }

    /// <summary>Agrees to the price, or watches the ad.</summary>
    private void TapAndAgree(string button) {
        screen.Tap(button);
        screen.Wait(1);
        if (Screen.Top is AlertPanel question) screen.Tap(question.confirmButton);
        screen.Wait(2);
        if (screen.IsShown("ChannelAd")) Encounters.Watch(screen);
    }

    private void LearnTalents() {
        if (!screen.IsShown("RoleDetail/talents/news")) return;
        screen.Tap("RoleDetail/talents");
        screen.Wait(0.5f);
        Repeat(() => screen.IsShown("TalentPage/learn") && Profile.CoinValue >= Profile.TalentCurLevel.Value.cost, () => {
            Do("talent", "TalentPage/learn");
            screen.Wait(2);
        });
        screen.Tap("TalentPage/close");
    }

    private void Merge() {
        if (Equipment.GetCanCompoundEquip().Count == 0) return;
        screen.OpenMerge();
        screen.Wait(0.5f);
        screen.Tap("EquipCompound/quick");
        Do("quick merge", "QuickCompound/confirm");
        AnswerPopUps();
        if (screen.IsShown("QuickCompound")) screen.Tap("QuickCompound/done");
        screen.Tap("EquipCompound/close");
        screen.Wait(0.5f);
    }

    /// <summary>Slot by slot, the weapon first.</summary>
    private void Upgrade() {
        foreach (var part in Enum.GetValues<EquipPart>()) {
            if (!CanUpgrade(part)) continue;
            screen.Tap(RoleDetail.instance!.equipItemList[(int)part - 1].GetBelow<EquipItem>()!);
            Repeat(() => CanUpgrade(part), () => Do("upgrade", "EquipItemDetailPanel/upgrade"));
            screen.Tap("EquipItemDetailPanel/mask");
            screen.Wait(0.5f);
        }

        static bool CanUpgrade(EquipPart part) => Equipment.GetWorn(part) is { } piece && UpgradePrice.IsAffordable(piece);
    }

    private void Do(string what, string button) {
        screen.Tap(button);
        Count(what);
        screen.Wait(0.6f);
    }

    private void Count(string what) => done[what] = done.GetValueOrDefault(what) + 1;

    private static void Repeat(Func<bool> isDue, Action action) {
        for (int i = 0; isDue(); i++) {
            if (i == MaxRepeats) throw new ScreenException("a chore does not end");
            action();
        }
    }
}
