namespace Lanternwood.Bot;

/// <summary>The moves that all chores are made of.</summary>
/// <param name="done">Counts what was done, by name.</param>
public sealed class MenuHand(Screen screen, Dictionary<string, int> done) {
    private const int MaxRepeats = 100, MaxPopUpSteps = 600;
    /// <summary>A pop-up gets the first of these that it offers.</summary>
    private static readonly string[] answers = ["take", "signIn", "claim", "open", "ok", "confirm", "done", "close"];

    public Screen Screen => screen;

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
        else if (panel is EquipItemDetailPanel) screen.Tap("EquipItemDetailPanel/mask");
        else if (answers.Select(name => $"{panel.Node.Name}/{name}").FirstOrDefault(screen.CanTap) is { } button) {
            screen.Tap(button);
            if (panel is AdventureRewardPanel) Count("level reward");
        }
    }

    /// <summary>Agrees to the price, or watches the ad.</summary>
    public void TapAndAgree(string button) {
        screen.Tap(button);
        screen.Wait(1);
        if (Screen.Top is AlertPanel question) screen.Tap(question.confirmButton);
        screen.Wait(2);
        if (screen.IsShown("ChannelAd")) Encounters.Watch(screen);
    }

    /// <summary>Taps, and lets the page that opens or closes come to rest.</summary>
    public void Go(string button) {
        screen.Tap(button);
        screen.Wait(0.6f);
    }

    public void Do(string what, string button) {
        Go(button);
        Count(what);
    }

    public void Count(string what) => done[what] = done.GetValueOrDefault(what) + 1;

    public static void Repeat(Func<bool> isDue, Action action) {
        for (int i = 0; isDue(); i++) {
            if (i == MaxRepeats) throw new ScreenException("a chore does not end");
            action();
        }
    }
}
