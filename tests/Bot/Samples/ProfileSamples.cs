/*
 * Shows the hero pages, the level-up and first hero panels, and the panels that hand out rewards.
 * The hero pages form a chain: Veteran prepares the profile, HeroList opens the list, OpenHero
 * taps a card in it, and further samples go on to a tab or a page from there. Veteran therefore
 * runs once per sample and must come before the list is opened. The reward samples share one list,
 * Rewards, and show different slices of it.
 */
namespace Lanternwood.Bot;

internal static class ProfileSamples {
    private static UserDataManager Profile => UserDataManager.instance;
    private static UIManager Ui => UIManager.Instance;

    /// <summary>
    /// Builds a new list at each read. It has eight entries: the slice from 1 leaves out the first
    /// piece and so begins with the coins, and 1..6 gives the five entries from the coins to the
    /// second material.
    /// </summary>
    private static List<BoxUnit> Rewards => [
        new(BoxUnitType.Equip, 141, 1), new(BoxUnitType.Coin, 0, 1200), new(BoxUnitType.Diamond, 0, 80), new(BoxUnitType.EquipCode, 24, 2),
        new(BoxUnitType.Material, 1, 12), new(BoxUnitType.Material, MaterialId.Energy, 5), new(BoxUnitType.Prop, 1003, 1),
        new(BoxUnitType.Special, (int)SpecialGrant.Elsa, 1),
    ];

    /// <summary>A player some evenings into the game.</summary>
    private static void Veteran() {
        Profile.AddCoin(5000);
        Profile.AddAcountExp(4800);
        Profile.AddRoleExp(PlayerRole.ALIBABA, 900);
        Profile.AddUserItem(ItemType.勋章, 14);
        Profile.UnlockRole(PlayerRole.ALICE);
        Profile.AddOwnProp(PlayerRole.ALIBABA.ExclusiveProp());
        Profile.openTalent = true;
        for (int i = 0; i < 9; i++) Profile.GetNextTalent();
        BoxGrant.Grant([new(BoxUnitType.Equip, 41, 1), new(BoxUnitType.Equip, 22, 1), new(BoxUnitType.Equip, 34, 1), new(BoxUnitType.Equip, 15, 3)]);
        // Puts on the best of what is owned, so it has to follow the grant above.
        EquipManager.instance.QuickEquip();
    }

    /// <summary>
    /// The card is the name of an element in the list, such as "chosen" or "card5", and its frame
    /// is the part that takes the tap.
    /// </summary>
    private static void OpenHero(Screen screen, string card) {
        HeroList(screen);
        screen.Tap(card + "/frame");
    }

    [Sample]
    private static void HeroList(Screen screen) {
        Veteran();
        screen.Tap("tabBar/heroes");
    }

    [Sample(Root = "RoleDetail")] private static void HeroGear(Screen screen) => OpenHero(screen, "chosen");
    [Sample(Root = "RoleDetail")] private static void HeroForSale(Screen screen) => OpenHero(screen, "card5");

    [Sample(Root = "RoleDetail")]
    private static void HeroSkills(Screen screen) {
        HeroGear(screen);
        screen.Tap("tabs/skills");
    }

    [Sample(Root = "RoleDetail")]
    private static void HeroGrowth(Screen screen) {
        OpenHero(screen, "card1");
        screen.Tap("tabs/growth");
    }

    [Sample(Root = "TalentPage")]
    private static void Talents(Screen screen) {
        HeroGear(screen);
        screen.Tap("RoleDetail/talents");
    }

    [Sample(Root = "RoleDetailPanel")]
    private static void PlainHero(Screen screen) {
        HeroList(screen);
        MainUI.instance!.HideUpBottom(true);
        // The panel is still switched off, so the search has to include inactive nodes. Its role
        // is set before the node is made active, so that it first appears with the right hero.
        var panel = screen.Find("list").Parent!.GetBelow<RoleDetailPanel>(inactive: true)!;
        panel.playerRole = PlayerRole.Elsa;
        panel.Node.Active = true;
    }

    [Sample(UIPanelType.RoleAttributeInfoPanel)]
    private static void HeroAttributes(Screen screen) {
        HeroGrowth(screen);
        screen.Tap("training/details");
    }

    [Sample(UIPanelType.ROLE_LEVELUP_PANEL, Wait = 1.3f)]
    private static void HeroLevelUp() => Ui.Push<RoleLevelUp>(UIPanelType.ROLE_LEVELUP_PANEL)!.Init(PlayerRole.LittleRedRidingHood, 3, 6);

    [Sample(UIPanelType.ROLE_SELECT_PANEL)]
    private static void FirstHero() {
        var panel = Ui.Push<RoleSelectPanel>(UIPanelType.ROLE_SELECT_PANEL)!;
        // Its first frame would start the run.
        panel.Enabled = false;
        panel.SelectRole(2);
    }

    [Sample(UIPanelType.BOX_OPEN_PANEL, Wait = 1.2f)]
    private static void BoxPiece() => BoxOpenPanel.Open(Rewards, BoxType.大师宝箱);

    [Sample(UIPanelType.BOX_OPEN_PANEL, Wait = 1.2f)]
    private static void BoxCoins() => BoxOpenPanel.Open(Rewards[1..], BoxType.免费宝箱);

    [Sample(UIPanelType.BOX_OPEN_PANEL, Wait = 2.2f)]
    private static void BoxSummary(Screen screen) {
        BoxOpenPanel.Open(Rewards, BoxType.连抽宝箱);
        // One tap for each reward, eight here, takes the panel past the last of them to the
        // summary. The count follows the list.
        for (int i = 0; i < Rewards.Count; i++) screen.Tap("BoxOpenPanel/open");
    }

    [Sample(UIPanelType.COMMON_ITEM_PANEL)]
    private static void ItemsReceived() => CommonItemPanel.Open(Rewards[1..6]);
}
