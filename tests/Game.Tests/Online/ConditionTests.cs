
namespace Lanternwood.Game.Tests;

public sealed class ConditionTests : OnlineWorld {
    private static readonly DateTimeOffset morning = new(2024, 1, 1, 6, 0, 0, TimeSpan.FromHours(8));

    private void LaunchAt(DateTimeOffset time) {
        Device.Version = "1.3.0";
        Device.Clock = () => time;
        ServerTime = time;
        Launch(settings: "Name=Huawei");
        if (!WebTime.IsWebTimeAvailable) WebTime.RequestWebTime();
        screen.Until(static () => WebTime.IsWebTimeAvailable);
    }

    [Fact]
    public void Expressions_give_their_values() {
        LaunchAt(morning);
        ExpectErrors("VekCondition");
        (string Expression, bool? Value)[] cases = [
            (" ", true), ("1", false), ("1==1", true), ("(1)", false), ("2 != 2.0", false),
            ("1==0 || 1==1 && 1==1", true), ("1==1||1==0&&1==0", true), ("1==0&&(1==1||1==1)", false), ("!(1==1 && 1==0)", true), ("!!1==1", false),
            ("1==1 || 1==1 &&& (1==0)(1==0)", true), ("(1==1 || (1==0 || 1==0) && 1==0) && 1==0", false), ("1==0 && (1==1) || 1==1", true),
            ("\"x y\" === \"x y\"", true), ("x===\"x\"", false), ("1==1 && b == \"x", true),
            ("a,b <<< a,b,c", true), ("ab <<< a,b,c", false), ("abc >> b & b << abc", true),
            ("==1", null), ("a && b==1", null), ("1 =< 2", null), ("1==1 &&& 1==1", null), ("(1==1)(1==1)", null), ("x[1]==1", null), (new string('(', 9999), null),
            ("玩家当前版本号 >= 1.2.0 && 渠道名称 === Huawei", true), ("玩家当前版本号 == 1.3", false), ("总启动次数 > x", null),
            ("GMT时间 >= 2024-01-01_00:00", false), ("玩家本地时间 >= 2024-01-01_00:00", true), ("玩家本地时间 > 2024-01-01", null),
            ("玩家本地小时与分钟 < 09:00 && 玩家本地小时与分钟 === 06:00 && 玩家本地星期几==1", true),
            (string.Join("&&", Enumerable.Repeat("1==1", 40_000)), true),
            ("某能量时钟能量数[None] == -1", true), ("玩家类型 == 小A", false), ("玩家类型 === 未定义", true),
        ];
        Assert.All(cases, static c => Assert.Equal(c.Value, VekCondition.Evaluate(c.Expression)));
        Assert.All(Enum.GetValues<VekPresetCondition>()[..^1], static variable => Assert.NotNull(variable.ToVariableStringValue("x")));
    }

    [Fact]
    public void A_list_test_asks_once_and_only_after_the_consent() {
        const string test = "渠道名称 <<<< stores";
        Offer("lists", """{"stores": ["Huawei"], "others": ["Oppo"]}""");
        LaunchAt(morning);
        Assert.False(Await<bool?>(static answer => VekCondition.EvaluateAsync(test, answer)));
        GameManager.agreePrivacy.Value = true;
        Assert.False(VekCondition.Evaluate(test));
        screen.Until(static () => VekCondition.Evaluate(test) == true);
        Assert.Single(RequestsTo("getGameChannelTypeData.json"));
        Assert.True(Await<bool?>(static answer => VekCondition.EvaluateAsync("!(渠道名称<<<<others) && Oppo <<<< others", answer)));
    }

    [Fact]
    public void A_saved_debug_condition_holds_from_the_bootstrap_on_and_is_evaluated_every_ten_seconds() {
        Offer("keys", """[{"key": "Debug Mode Expression", "value": "总启动次数 == 2 && 玩家是否已评分 == 0", "remarks": "[Save]"}]""");
        // A queue that loads at the start asks for the debug mode.
        Offer("ad_order", """
            {"version": "1,2,0", "one": {"1": "Revive,1"}, "thr": {"1": "Unit,{\"type\": 1, \"platform\": 99}"},
             "four": {"1": {"idData": "1", "state": 1, "keydata": "{\"initLoad\": 1}"}}}
            """);
        Launch();
        Await<Dictionary<string, string>?>(static done => VekServerArgs.DownloadKeyValueData("", done));
        Launch();
        SDKManager.RateApp();
        screen.Wait(9);
        Assert.True(VekUtils.IsDebugMode());
        screen.Wait(2);
        Assert.False(VekUtils.IsDebugMode());
    }

    [Fact]
    public void Starts_and_payments_make_the_players_statistics() {
        LaunchAt(morning);
        string saveId = VekUserInfo.SaveID;
        Assert.Matches(@"^S\D*\d{4}-?\d+$", saveId);
        LaunchAt(morning.AddDays(3));
        Assert.Equal((saveId, 2, 2, 3), (VekUserInfo.SaveID, VekUserInfo.TotalStartTimes, VekUserInfo.LastNotActiveDays, VekUserInfo.LastNotPayDays));
        VekUserInfo.RecordPayment(6, "starter", 1);
        VekUserInfo.RecordPayment(24, "starter", 1);
        LaunchAt(morning.AddDays(3));
        Assert.Equal((VekUserType.中R, 2, 0), (VekUserInfo.UserType, VekUserInfo.LastNotActiveDays, VekUserInfo.LastNotPayDays));
        Assert.True(VekCondition.Evaluate("支付某计费点的次数[starter] == 2 && 单次内购价值 == 15 && 首次安装本地时间 === 2024-01-01_06:00"));
    }

    [Fact]
    public void A_claimed_notice_is_no_longer_unread_and_stays_so() {
        var notice = new NoticeUnit { cloudUnit = { header = { id = "7" }, content = "Hello" } };
        notice.ChangeSataus(NoticeStatusFlag.未阅读, active: true);
        notice.ChangeSataus(NoticeStatusFlag.已领取, active: true);
        notice.Save();
        Restart();
        var loaded = NoticeUnit.LoadUnit("7")!;
        Assert.Equal([NoticeStatusFlag.已领取], Enum.GetValues<NoticeStatusFlag>().Where(loaded.IsStatus));
        Assert.Equal(("Hello", null), (loaded.cloudUnit.content, NoticeUnit.LoadUnit("8")));
    }
}
