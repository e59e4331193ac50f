/*
 * Opens the encounter panels of a run, each in a state worth looking at. The encounters proper go
 * through Meetings.Open with an Event_Type, the fairy dust samples call ADFairyPanel.Open, and the
 * chapter chest is pushed as a panel. RascalCards and AdWheel start from Rascal and Wheel and
 * carry on from the panel those have opened.
 */
namespace Lanternwood.Bot;

internal static class EventSamples {
    [Sample(UIPanelType.FAIRY_PANEL, In = Stage.Run, Wait = 1.5f)]
    private static void Fairy() => Meetings.Open(Event_Type.仙女的祝福);

    [Sample(UIPanelType.FAIRY_PANEL, In = Stage.Run, MayBeEmpty = ["hint"])]
    private static void PaidFairy() {
        // The flag is used up before the meeting opens, so that the panel comes up as it does
        // after a first fairy.
        FirstTime.isUsedFirstFairy.Use();
        Meetings.Open(Event_Type.仙女的祝福广告版);
    }

    [Sample(UIPanelType.ADFAIRY_PANEL, In = Stage.Run)]
    private static void FairyDust() => ADFairyPanel.Open(FairyOffer.Buff);

    [Sample(UIPanelType.ADFAIRY_PANEL, In = Stage.Run)]
    private static void FairyDustChoice() {
        // The next line casts Screen.Top, so this call must leave the ADFairyPanel on top at once;
        // any other panel there would make the cast throw.
        ADFairyPanel.Open(FairyOffer.Buff);
        ((ADFairyPanel)Screen.Top!).SwitchPanel(ADFairyPanel.Page.Choice);
    }

    [Sample(UIPanelType.ADFAIRY_PANEL, In = Stage.Run)]
    private static void FairyHeal() => ADFairyPanel.Open(FairyOffer.Health);

    [Sample(UIPanelType.DEMON_PANEL, In = Stage.Run, Wait = 1.5f)]
    private static void Demon() => Meetings.Open(Event_Type.恶魔契约);

    [Sample(UIPanelType.SOLDIER_PANEL, In = Stage.Run, Wait = 1.5f)]
    private static void Soldier() => Meetings.Open(Event_Type.恶名通缉);

    [Sample(UIPanelType.CURSEDALTAR_PANEL, In = Stage.Run, Wait = 1.5f)]
    private static void Altar() => Meetings.Open(Event_Type.诅咒祭坛);

    [Sample(UIPanelType.RASCAL_PANEL, In = Stage.Run, Wait = 1.5f)]
    private static void Rascal() => Meetings.Open(Event_Type.捣蛋鬼的游戏);

    [Sample(UIPanelType.RASCAL_PANEL, In = Stage.Run, Wait = 0.9f)]
    private static void RascalCards(Screen screen) {
        Rascal();
        screen.Tap("RascalPanel/play");
        screen.Tap("RascalPanel/card1");
    }

    [Sample(UIPanelType.WITCH_PANEL, In = Stage.Run, Wait = 1.2f)]
    private static void Witch(Screen screen) {
        Meetings.Open(Event_Type.女巫的契约);
        screen.Tap("WitchPanel/ware1");
        screen.Tap("WitchPanel/ware3");
    }

    [Sample(UIPanelType.WITCH_PANEL, In = Stage.Run)]
    private static void WitchShop() => Meetings.Open(Event_Type.女巫的契约钻石版);

    [Sample(UIPanelType.LUCKY_TURNTABLE_PANEL, In = Stage.Run)]
    private static void Wheel() => Meetings.Open(Event_Type.咕噜噜转盘);

    [Sample(UIPanelType.LUCKY_TURNTABLE_PANEL, In = Stage.Run)]
    private static void AdWheel(Screen screen) {
        Wheel();
        // Lets the panel opened by Wheel go through its first frames, so that the Init below comes
        // after them and has the last word.
        screen.Frames(2);
        screen.Until<LuckyTurntablePanel>().Init(ad: true);
    }

    [Sample(UIPanelType.CUSTOMS_REWARD_PANEL, In = Stage.Run, Wait = 1.3f)]
    private static void ChapterChest() {
        FirstTime.isUsedFirstDouble.Use();
        UIManager.Instance.PushPanel(UIPanelType.CUSTOMS_REWARD_PANEL);
    }
}
