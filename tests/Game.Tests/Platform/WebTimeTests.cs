using Lanternwood.Server;
using Lanternwood.Services;

namespace Lanternwood.Game.Tests;

public sealed class WebTimeTests : OnlineWorld {
    private const long DeviceSeconds = 1_700_000_000;

    public WebTimeTests() => Device.Clock = static () => DateTimeOffset.FromUnixTimeSeconds(DeviceSeconds).ToOffset(TimeSpan.FromHours(8));

    [Theory]
    [InlineData("1700000060.5 x", 60_500L)]
    [InlineData("1699999940.1234 x", -59_877L)]
    [InlineData("1700000060. x", 60_000L)]
    [InlineData("1700000005.0000 x", 0L)]
    [InlineData("1700000060", null)]
    [InlineData("soon.5 x", null)]
    [InlineData("99999999999999999.0 x", null)]
    public void A_reply_sets_the_clock_unless_the_device_is_right(string reply, long? millisecondsAhead) {
        Launch(isOnline: false);
        int firstEvents = 0;
        WebTime.OnWebTimeFirstBeAvailableEvent += () => firstEvents++;
        Device.Online = static () => true;
        server.Override = _ => ServiceReply.Text(reply);
        for (int request = 0; request < 2; request++) {
            WebTime.RequestWebTime();
            screen.Until(static () => !WebTime.IsInRequest);
        }
        Assert.Equal(millisecondsAhead, WebTime.IsWebTimeAvailable ? WebTime.NowUnixMilliseconds - DeviceSeconds * 1000 : null);
        Assert.Equal(millisecondsAhead is null ? 0 : 1, firstEvents);
    }

    [Theory]
    [InlineData("en-US", BasePaths.PublicTime, BasePaths.MakerTime)]
    [InlineData("zh-CN", BasePaths.MakerTime, BasePaths.PublicTime)]
    public void Both_sites_are_tried_every_three_seconds_until_one_answers(string locale, string first, string second) {
        Device.Locale = locale;
        SetFault(Fault.ServerError);
        Launch();
        screen.Wait(1);
        SetFault(Fault.ServerError, first);
        server.Requests.Clear();
        screen.Wait(1.5f);
        Assert.Empty(server.Requests);
        screen.Wait(5);
        Assert.True(WebTime.IsWebTimeAvailable);
        Assert.Equal([first, second], server.Requests.Select(static request => request.Path));
    }

    [Fact]
    public void The_clock_runs_on_by_itself_is_saved_and_is_set_anew_after_a_pause() {
        ServerTime = new DateTimeOffset(2030, 1, 1, 15, 59, 50, TimeSpan.Zero);
        Launch();
        int day = WebTime.NowUnixLocalDays;
        Device.Clock = static () => DateTimeOffset.UnixEpoch.AddYears(90);
        screen.Wait(9);
        Assert.Equal(day, WebTime.NowUnixLocalDays);
        screen.Wait(2);
        Assert.Equal(day + 1, WebTime.NowUnixLocalDays);
        Assert.InRange(WebTime.NowUnixMilliseconds - DataCoder.LoadValue<long>("-1WTLW"), 0, 2000);

        ServerTime += TimeSpan.FromDays(3);
        Loop.SetBackground(background: true);
        Loop.SetBackground(background: false);
        Frames(5);
        Assert.Equal(day + 3, WebTime.NowUnixLocalDays);
    }
}
