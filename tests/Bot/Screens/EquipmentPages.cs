namespace Lanternwood.Bot;

/// <summary>The ways from the menu to the equipment pages, for a player who has had equipment.</summary>
public static class EquipmentPages {
    public static void OpenHeroScreen(this Screen screen) {
        if (RoleDetail.instance is { Active: true }) return;
        screen.Tap("tabBar/heroes");
        screen.Tap("chosen/frame");
    }

    public static void OpenBag(this Screen screen) => screen.TapOnHeroScreen("bag");
    public static void OpenMerge(this Screen screen) => screen.TapOnHeroScreen("merge");
    public static void OpenDismantle(this Screen screen) => screen.TapOnHeroScreen("dismantle");

    /// <summary>For a slot in which a piece is worn.</summary>
    public static void OpenChooser(this Screen screen, EquipPart part) {
        screen.OpenHeroScreen();
        screen.Tap(RoleDetail.instance!.equipItemList[(int)part - 1].GetBelow<EquipItem>()!);
        screen.Tap("EquipItemDetailPanel/right");
    }

    private static void TapOnHeroScreen(this Screen screen, string button) {
        screen.OpenHeroScreen();
        screen.Tap("RoleDetail/" + button);
    }
}
