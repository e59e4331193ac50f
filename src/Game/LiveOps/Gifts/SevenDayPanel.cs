using static Lanternwood.Game.SignInReward;

namespace Lanternwood.Game;

/// <summary>The first seven sign-ins.</summary>
public sealed class SevenDayPanel : SignInPanel {
    protected override SignInReward[] Rewards =>
        [Coins(1000), Box(BoxType.勇者宝箱), Item(ItemType.复活卷轴, 2), Diamonds(100), Box(BoxType.勇者宝箱), Diamonds(200), Box(BoxType.大师宝箱)];

    protected override int Today => NextSignIn <= Week ? NextSignIn : 0;
    protected override int ClaimedDays => SignedDays;
}
