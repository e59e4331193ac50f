namespace Lanternwood.Game.Tests;

public sealed class EnergyClockTests : GameWorld {
    private static readonly EnergyClockSettings energy = new("E", 20, 720, isMustNeedWebTime: true);
    private DateTimeOffset now = new(2030, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public EnergyClockTests() => Launch(isOnline: true);

    private void Launch(bool isOnline) {
        Restart();
        Bot.TestClock.Set(now);
        WebTime.IsWebTimeAvailable = isOnline;
        WebTime.Init();
        EnergyManager.Init();
    }

    private void Pass(double seconds) {
        now = now.AddSeconds(seconds);
        bool isOnline = WebTime.IsWebTimeAvailable;
        WebTime.IsWebTimeAvailable = true;
        Bot.TestClock.Set(now);
        WebTime.IsWebTimeAvailable = isOnline;
        WebTime.SaveLastWebTime();
        EnergyManager.Update();
    }

    private static (int, int) State(EnergyClock clock) => (clock.NowEnergy, clock.DurationToNextSeconds);

    [Theory]
    [InlineData(5, 1800, 17, 360)]
    [InlineData(2, 1800, 20, 0)]
    [InlineData(10, -3000, 5, 120)]
    [InlineData(17, -3000, 0, 720)]
    public void Time_gives_units_and_setting_it_back_takes_them(int spent, int seconds, int left, int toNext) {
        var clock = EnergyManager.AddClock(energy);
        int events = 0;
        clock.AddEventListenerTo(this, _ => events++);
        Assert.True(clock.CutEnergy(spent));
        Pass(0);
        Pass(seconds);
        Pass(0);
        Assert.Equal(((left, toNext), 2), (State(clock), events));
    }

    [Fact]
    public void A_clock_that_was_days_ahead_once_costs_energy_once() {
        EnergyManager.AddClock(energy);
        now = now.AddDays(5);
        Launch(isOnline: true);
        EnergyManager.GetClock("E")!.CutEnergy(10);
        now = now.AddDays(-5);
        foreach (int regained in (int[])[0, 2, 4]) {
            Launch(isOnline: true);
            Pass(0);
            Assert.Equal((regained, 720), State(EnergyManager.GetClock("E")!));
            Pass(1440);
        }
    }

    [Fact]
    public void Spending_adding_and_boosting_keep_the_running_unit() {
        var clock = EnergyManager.AddClock(energy);
        Assert.False(clock.AddEnergy(1, forced: false) || clock.CutEnergy(21) || clock.CutEnergy(0));
        clock.AddEnergy(5, forced: true);
        Pass(5000);
        clock.CutEnergy(8);
        Pass(20);
        clock.CutEnergy(1);
        Assert.Equal(((16, 700), 2860), (State(clock), clock.DurationToMaxSeconds));
        clock.TimeBoost(800);
        Pass(0);
        Launch(isOnline: true);
        clock = EnergyManager.GetClock("E")!;
        Assert.Equal((17, 620), State(clock));
        clock.ClearEnergy();
        Pass(600);
        Assert.Equal((0, 120), State(clock));
        Launch(isOnline: true);
        Assert.Equal((0, 120), State(EnergyManager.GetClock("E")!));
    }

    [Fact]
    public void A_wait_that_began_in_1970_can_be_shortened() {
        now = DateTimeOffset.UnixEpoch;
        Launch(isOnline: true);
        var clock = EnergyManager.AddClock(energy);
        clock.CutEnergy(1);
        clock.TimeBoost(720);
        Pass(0);
        Assert.True(clock.IsEnergyFull);
    }

    [Fact]
    public void New_settings_keep_the_energy_and_the_share_of_the_unit() {
        var clock = EnergyManager.AddClock(energy);
        EnergyManager.AddClock(energy with { maxEnergy = 40 });
        Assert.Equal((20, 720), State(clock));
        Pass(180);
        clock.ChangeSettings(360, maxEnergy: 0, isMustNeedWebTime: true);
        Assert.Equal(((20, 270), 40), (State(clock), clock.MaxEnergy));
        clock.AddEnergy(13, forced: false);
        EnergyManager.AddClock(energy);
        Pass(9999);
        Assert.Equal((33, 0), State(clock));
    }

    [Theory]
    [InlineData(false, 15)]
    [InlineData(true, 10)]
    public void What_the_device_clock_gave_offline_gives_way_to_network_time(bool needsWebTime, int offline) {
        EnergyManager.AddClock(energy with { isMustNeedWebTime = needsWebTime }).CutEnergy(10);
        Pass(0);
        now = now.AddSeconds(3600);
        Launch(isOnline: false);
        var clock = EnergyManager.GetClock("E")!;
        Assert.Equal((offline, needsWebTime), (clock.NowEnergy, clock.IsClockStop));
        now = now.AddSeconds(720 - 3600);
        Bot.TestClock.Set(now);
        Assert.Equal((11, 720), State(clock));
    }

    [Fact]
    public void An_earlier_record_is_taken_over_and_a_damaged_one_is_named() {
        DataCoder.SaveList<string>("_EGM", ["E", "Bad", "Gone"]);
        DataCoder.SaveValue("_ECEE", """{"nowEnergy":7,"clockSettings":{"name":"E","maxEnergy":20,"recoveryUnitSeconds":720}}""");
        DataCoder.SaveValue("_ECNBad", "{}");
        ExpectErrors("_ECNBad");
        Launch(isOnline: true);
        Assert.Equal((7, 720), State(Assert.Single(EnergyManager.AllClocks)));
        Assert.False(DataCoder.HasKey("_ECEE"));
    }
}
