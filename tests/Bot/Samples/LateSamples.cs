/*
 * Starts every sample from the same set-up, PlayForMonths, which enriches the profile, puts on top
 * gear and reloads the menu. Each sample then goes from the menu to its own screen, mainly by
 * taps. What only one screen needs, such as talents or a spare piece, is added after PlayForMonths
 * and before that screen is opened. LateHeroAttributes reaches the set-up through LateHeroGrowth.
 */
namespace Lanternwood.Bot;

/// <summary>The screens of a player at the top of every ladder: long numbers, full lists, nothing left to gain.</summary>
internal static class LateSamples {
    private static UserDataManager Profile => UserDataManager.instance;

    private static void PlayForMonths(Screen screen) {
        Players.MakeVeteran();
        Profile.AddCoin(8_765_432);
        Profile.RefrshAdventure();
        Profile.openTalent = true;
        // Gives codes 441 to 446, one piece for each of the six types, so that they can all be
        // worn together.
        for (int type = 1; type <= 6; type++) Gear.Give(440 + type, level: 100, worn: true).BreakNum = 7;
        foreach (var hero in Enum.GetValues<PlayerRole>()) Profile.AddOwnProp(hero.ExclusiveProp());
        // Comes last, so that the menu is built again from the changed profile.
        screen.ReloadMenu();
    }

    [Sample]
    private static void LateHeroList(Screen screen) {
        PlayForMonths(screen);
        screen.Tap("tabBar/heroes");
    }

    [Sample(Root = "RoleDetail")]
    private static void LateHeroGrowth(Screen screen) {
        PlayForMonths(screen);
        RoleAttributeUpManager.instance.AddRoleGrowUpLv(PlayerRole.Bobby, RoleAttributeUpManager.MaxLevel);
        screen.OpenHeroScreen();
        screen.Tap("tabs/growth");
    }

    [Sample(UIPanelType.RoleAttributeInfoPanel)]
    private static void LateHeroAttributes(Screen screen) {
        LateHeroGrowth(screen);
        screen.Tap("training/details");
    }

    [Sample(Root = "TalentPage")]
    private static void LateTalents(Screen screen) {
        PlayForMonths(screen);
        // Takes one talent for each entry of the talent table, so the number of calls follows the
        // table when it grows. PlayForMonths has already set openTalent.
        for (int i = 0; i < StaticGroup<TalentDataInfo>.Infos.Count; i++) Profile.GetNextTalent();
        screen.OpenHeroScreen();
        screen.Tap("RoleDetail/talents");
    }

    [Sample(UIPanelType.EQUIP_ITEM_DETAIL_PANEL)]
    private static void LatePieceDetail(Screen screen) {
        PlayForMonths(screen);
        screen.OpenHeroScreen();
        // Taps a control found in code, not by path: the item in the fourth entry of
        // equipItemList. The hero screen must be open and that entry filled, as the null-forgiving
        // marks check nothing at run time.
        screen.Tap(RoleDetail.instance!.equipItemList[3].GetBelow<EquipItem>()!);
    }

    [Sample(Root = "EquipPackage")]
    private static void LateChooser(Screen screen) {
        PlayForMonths(screen);
        // Ends in 4 like the worn 444, so the chooser for part 4 has two pieces to list and index
        // 1 can reach the second.
        Gear.Give(344, level: 70);
        screen.OpenChooser((EquipPart)4);
        screen.Tap("EquipPackage/cells/EquipPackageItem[1]");
    }

    [Sample(UIPanelType.ADVENTURE_LEVEL_PANEL)]
    private static void LateAccountLevels(Screen screen) {
        PlayForMonths(screen);
        screen.Tap("topBar/account");
    }

    [Sample(UIPanelType.TaskAndAchievePanel)]
    private static void LateAchievements(Screen screen) {
        PlayForMonths(screen);
        screen.Tap("Chapters/tasks");
        screen.Tap("achievementsPage");
    }

    [Sample(UIPanelType.ENDLESS_PANEL)]
    private static void LateEndlessRewards(Screen screen) {
        PlayForMonths(screen);
        screen.Tap("Chapters/rewards");
    }

    [Sample(UIPanelType.MopUpPanel, Wait = 0.8f)]
    private static void LateExpeditions(Screen screen) {
        PlayForMonths(screen);
        screen.Tap("tabBar/mopUp");
        screen.Tap("sail");
    }

    [Sample(Root = "Shop")]
    private static void LateShop(Screen screen) {
        PlayForMonths(screen);
        screen.Tap("topBar/diamonds");
        screen.Wait(0.6f);
        screen.ScrollTo(screen.Find("Shop/diamonds1"));
    }

    [Sample]
    private static void LateHub(Screen screen) {
        PlayForMonths(screen);
        Profile.CurSchemaTypeRecord(SchemaType.HeroSchema);
        // PlayForMonths reloaded the menu before the mode was recorded, so a second reload is
        // needed for the menu to take it up. ChapterSelect.instance is read only afterwards.
        screen.ReloadMenu();
        ChapterSelect.instance!.PageTo(SchemaType.HeroSchema, 1);
    }
}
