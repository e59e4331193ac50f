using static Lanternwood.Game.SignInReward;

namespace Lanternwood.Game;

/// <summary>All sign-ins after the first week, in a week that repeats.</summary>
public sealed class EveryDayPanel : SignInPanel {
    [Authored] public Text checkInNum = null!;

    protected override SignInReward[] Rewards =>
        [Box(BoxType.勇者宝箱), Diamonds(50), Item(ItemType.无尽门票, 1), Diamonds(100), Box(BoxType.勇者宝箱), Item(ItemType.无尽门票, 3), Box(BoxType.大师宝箱)];

    protected override int Today => NextSignIn == 0 ? 0 : DayOfCycle(NextSignIn);
    protected override int ClaimedDays => NextSignIn == 0 ? DayOfCycle(SignedDays) : SignedDays % Week;

    private static int DayOfCycle(int signIn) => (signIn - 1) % Week + 1;

    public override void GetChangeSignState() {
        base.GetChangeSignState();
        checkInNum.Value = "UI_七日签到_累计签到".ToText(SignedDays);
    }

    public void ExitClose() => CloseAndContinue();
    protected override void Leave() => ExitClose();
}
