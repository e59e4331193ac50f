namespace Lanternwood.Bot;

/// <summary>Answers the events of a run, the chest, the revival and their ads with the pointer. It takes and refuses by whim.</summary>
public sealed class Encounters {
    /// <summary>No ad's diamond price is higher.</summary>
    private const int DearestAd = 30;
    /// <summary>The room from which a careful player pays for a revival.</summary>
    private const int WorthReviving = 21;

    private readonly Rng whims = new(3);

    /// <summary>How often it accepts what can be refused.</summary>
    public float Daring { get; set; } = 0.6f;
    /// <summary>In place of whims: it takes what is free or costs an ad, makes no bargains, and pays only to revive, once the first rooms are behind it.</summary>
    public bool IsCareful { get; set; }
    /// <summary>How often each panel was answered, by its class.</summary>
    public Dictionary<string, int> Answered { get; } = [];

    private static long Diamonds => UserDataManager.instance.DiamondValue;
    private static bool CanWatch => AdManager.instance.isAdsLoad || Diamonds >= DearestAd;

    /// <summary>Presses one button, if such a panel is on top and ready.</summary>
    public void Answer(Screen screen) {
        if (Screen.Top is not { } panel) return;
        if (screen.IsShown("ChannelAd")) {
            Watch(screen);
            return;
        }
        if (ButtonFor(panel) is not { } button) return;
        // It waits out an ad that is loading, a card that turns, a wheel that spins.
        string path = $"{panel.Node.Name}/{button}";
        if (!screen.CanTap(path)) return;
        screen.Wait(0.4f);
        if (Screen.Top != panel || !screen.CanTap(path)) return;
        screen.Tap(path);
        Answered[panel.GetType().Name] = Answered.GetValueOrDefault(panel.GetType().Name) + 1;
    }

    public static void Watch(Screen screen) {
        screen.Until(() => !screen.IsShown("ChannelAd"));
        screen.Frames(5);
    }

    private string? ButtonFor(BasePanel panel) {
        bool dares = IsCareful ? IsSensible(panel) : whims.Chance(Daring);
        return panel switch {
            FairyPanel fairy => !fairy.isAd || (dares && (fairy.isMonthCardVip || Diamonds >= FairyPanel.Price)) ? "accept" : "leave",
            ADFairyPanel { showSkillGO.Active: true } fairy => $"buff{whims.Below(0, fairy.skill_TypesList.Count)}",
            ADFairyPanel when dares && CanWatch => "watch",
            ADFairyPanel fairy => fairy.adGO.Active ? "decline" : "leave",
            DemonPanel or SoldierPanel => dares ? "accept" : "leave",
            CursedAltarPanel => dares && CanWatch ? "watch" : "accept",
            RascalPanel { choosePlay.Active: true } => dares ? "play" : "leave",
            RascalPanel rascal => rascal.getPropGm.Active ? "take" : $"card{whims.Below(0, rascal.cardBtn.Count)}",
            WitchPanel witch => ButtonFor(witch, dares),
            LuckyTurntablePanel wheel => !wheel.isAd || (dares && CanWatch) ? "start" : "leave",
            CustomsRewardPanel { isMonthCardVip: true } => "free",
            CustomsRewardPanel chest => dares && Diamonds >= chest.diamondNum ? "double" : "single",
            ResurgencePanel { adBtn.Active: true } when dares => "watch",
            ResurgencePanel revive => dares && CanPay(revive) ? "revive" : "giveUp",
            EndlessDemonPanel => "accept",
            JumpLevelPanel { jumpLong.Active: true } jump when IsCareful && Diamonds >= jump.needDiamond => "far/go",
            JumpLevelPanel => "first/go",
            // The only question that a run asks by itself is the consent to ads.
            AlertPanel consent => consent.confirmButton.Node.Name,
            _ => null,
        };
    }

    private static bool IsSensible(BasePanel panel) => panel switch {
        ADFairyPanel or CursedAltarPanel or LuckyTurntablePanel => AdManager.instance.isAdsLoad,
        ResurgencePanel revive => revive.isFree || revive.adBtn.Active || LevelManager.instance is { curSchemaType: not SchemaType.EndlessSchema, Level: >= WorthReviving },
        _ => panel is SoldierPanel,
    };

    private string ButtonFor(WitchPanel witch, bool dares) {
        int chosen = witch.isChooseList.IndexOf(true);
        if (chosen < 0) return dares && witch.itemList.Count > 0 ? $"ware{whims.Below(0, witch.itemList.Count)}" : "leave";
        return witch.event_Type == Event_Type.女巫的契约 || witch.Price <= Diamonds ? "accept" : $"ware{chosen}";
    }

    private static bool CanPay(ResurgencePanel revive) => revive.isFree || revive.consumeType == ResurgencePanel.Currency.Scrolls || Diamonds >= revive.needDiamond;
}
