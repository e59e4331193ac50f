/*
 * Measures how much of the game's interface a monkey run has shown, by holding the names it could
 * meet against the names it met. ReadList takes the stack panels from the running game, so it has
 * to follow a launch; overlays and menu pages come from the code itself. LookAtStack then runs in
 * each frame and LookAtRest once a turn, and both report through See. The names seen outlive
 * restarts, because the census belongs to the report and not to one start of the game.
 */
using static Lanternwood.Game.UIPanelType;

namespace Lanternwood.Bot;

/// <summary>The panels that play can reach, and which of them have been on the screen.</summary>
public sealed class PanelCensus {
    private const string NoOpener = "nothing in the game opens it";
    private const string EarlierGifts = "it belongs to the earlier gift system, which is switched off";

    /// <summary>The panels that play cannot reach, and why.</summary>
    public static IReadOnlyDictionary<string, string> OutOfReach { get; } = new Dictionary<string, string> {
        [nameof(WELCOME_PANEL)] = NoOpener,
        [nameof(HOME_PANEL)] = "only the welcome panel opens it",
        [nameof(UIPanelType.AlertPanel_Policy)] = NoOpener,
        [nameof(LANGUAGE_PANEL)] = NoOpener,
        [nameof(FEED_BACK_PANEL)] = "it is no step of the menu's pop-up chain, and nothing else opens it",
        [nameof(ROLE_SELECT_PANEL)] = "the menu gives a new player the first hero without asking",
        [nameof(OPENANIMATION_PANEL)] = "the menu starts a new player's first run without the opening story",
        [nameof(LittleRedSecondDayGivePanel)] = "it gives Red to a player who lacks her, and the hero table starts every player with her",
        [nameof(WitchTimeGiftPanel)] = EarlierGifts,
        [nameof(AlibabaTimeGiftPanel)] = EarlierGifts,
        [nameof(ElsaTimeGiftPanel)] = EarlierGifts,
        [nameof(BobbyTimeGiftPanel)] = EarlierGifts,
        [nameof(RoleDetailPanel)] = "a hero's card opens the full hero screen, never this reduced one",
        [nameof(GuideManager)] = "nothing gives the menu's guide a step to show",
    };

    /// <summary>Screens that are on no stack: overlays, the menu's pages and what covers them. Each is shown while its component is active.</summary>
    private static readonly HashSet<Type> unstacked = [
        typeof(LoadingPanel), typeof(MainGamePanel), typeof(ChannelAd), typeof(ChannelPurchase), typeof(VekWebView), typeof(GuideManager),
        typeof(RoleDetail), typeof(RoleDetailPanel), typeof(TalentPage),
        typeof(UserPackagePanel), typeof(EquipPackage), typeof(EquipCompound), typeof(QuickCompound), typeof(EquipResolve),
    ];

    /// <summary>
    /// From the file name in a panel's path, which its node must bear to be recognised, to the name
    /// of its panel type.
    /// </summary>
    private readonly Dictionary<string, string> namesByNode = [];
    private readonly HashSet<string> seen = [];

    public int Count => Reachable.Count();
    /// <summary>
    /// Counted by way of Unseen, since the seen names may include some that are out of reach. With
    /// three reachable names, two of them seen, and one other seen, this gives 3 - 1 = 2.
    /// </summary>
    public int SeenCount => Count - Unseen.Count();
    public IEnumerable<string> Unseen => Reachable.Except(seen);

    /// <summary>
    /// Except also drops duplicates, so a name that comes from two sources counts once.
    /// </summary>
    private IEnumerable<string> Reachable =>
        namesByNode.Values.Concat(unstacked.Select(static type => type.Name)).Concat(Enum.GetValues<MenuPage>().Select(NameOf)).Except(OutOfReach.Keys);

    internal void ReadList() {
        foreach (var (type, path) in UIManager.Instance.mPanelPathDictionary) {
            // The loading overlay has a row, but never stands on the stack.
            if (type != LOADING_PANEL) namesByNode[Path.GetFileName(path)] = $"{type}";
        }
    }

    /// <summary>Cheap enough for every frame.</summary>
    internal void LookAtStack() {
        if (Screen.Top is { Gone: false } top && namesByNode.TryGetValue(top.Node.Name, out string? name)) See(name);
    }

    internal void LookAtRest() {
        if (MainUI.instance is { } menu) See(NameOf(menu.currentPageId));
        foreach (var component in Node.AllInScene<Component>()) {
            // Compares the exact type, so a subclass of a listed screen has to be listed itself.
            if (unstacked.Contains(component.GetType()) && component.Active) See(component.GetType().Name);
        }
    }

    /// <summary>
    /// The error comes at the first sighting of a name and reaches the monkey's findings through
    /// Log.Written.
    /// </summary>
    private void See(string name) {
        if (seen.Add(name) && OutOfReach.ContainsKey(name)) Log.Error($"{name} is listed as out of reach, and was shown");
    }

    private static string NameOf(MenuPage page) => $"{page}Page";
}
