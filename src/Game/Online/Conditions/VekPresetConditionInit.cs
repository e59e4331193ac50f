using System.Globalization;
using static Lanternwood.Game.VekPresetCondition;

namespace Lanternwood.Game;

/// <summary>Registers the built-in variables of conditions.</summary>
public static class VekPresetConditionInit {
    private const string TimeFormat = "yyyy-MM-dd_HH:mm", TimeOfDayFormat = "HH:mm";

    private static DateTime LocalNow => WebTime.Now + WebTime.timeZoneSpan;

    public static void Init() {
        AddPlayer();
        AddPayments();
        AddTimes();
        AddVersions();
        AddDevice();
    }

    private static void AddPlayer() {
        Text(用户ID, static () => VekUserInfo.UserID);
        Text(存档ID, static () => VekUserInfo.SaveID);
        Flag(玩家是否登录, static _ => VekUserInfo.IsLogin);
        Flag(玩家是否已评分, static _ => VekUserInfo.HasRateUs);
        Number(总启动次数, static _ => VekUserInfo.TotalStartTimes);
        Number(今日观看广告次数, static _ => VekUserInfo.AdsCountToday);
        Number(观看广告次数, static _ => VekUserInfo.AdsCount);
        Flag(是否某礼物码被使用, GiftCodeManager.IsGiftCodeUsed);
        Flag(是否某礼物码名称被使用, GiftCodeManager.IsGiftCodeNameUsed);
        Number(某今日子印记次数, static log => DayImpression.GetTodaySubImpressions(log));
        Number(某总印记次数, static log => DayImpression.GetDayImpressionsCount(log));
        Number(某能量时钟能量数, static name => EnergyManager.GetClock(name)?.NowEnergy ?? -1);
        Flag(是否某玩家印记可印, PlayerImpression.CanImpressPlayerFlag);
        Number(未启动的天数, static _ => VekUserInfo.LastNotActiveDays);
        Number(启动了几天, static _ => VekUserInfo.TotalActiveDays);
        Number(安装的第几天, static _ => VekUserInfo.TotalInstallDays);
        Number(游戏总时长分钟, static _ => VekUserInfo.TotalGameTime / 60);
        Number(今日在线时长秒, static _ => VekUserInfo.TodayGameTime);
        Member(玩家类型, static () => VekUserInfo.UserType);
        Member(广告玩家类型, static () => VekUserInfo.AdsUserType);
        Member(付费玩家类型, static () => VekUserInfo.PayUserType);
    }

    private static void AddPayments() {
        Number(充值金额, static _ => VekUserInfo.PayValue);
        Number(充值次数, static _ => VekUserInfo.PayCount);
        Number(支付某功能码的次数, static code => VekUserInfo.Payments.Count(payment => payment.functionCode == code.TryParseTo<int>()));
        Number(支付某计费点的次数, static point => VekUserInfo.Payments.Count(payment => payment.billingPoint == point));
        Number(每安装日内购价值, static _ => VekUserInfo.PerInstalledDaysPayValue);
        Number(每启动日内购价值, static _ => VekUserInfo.PerActivedDaysPayValue);
        Number(第几启动日首充, static _ => VekUserInfo.FirstPayDayByActiveDays);
        Number(第几安装日首充, static _ => VekUserInfo.FirstPayDaySinceInstall);
        Number(未充值的天数, static _ => VekUserInfo.LastNotPayDays);
        Number(单次内购价值, static _ => VekUserInfo.SinglePayValue);
    }

    private static void AddTimes() {
        Flag(是否使用网络时间, static _ => WebTime.IsWebTimeAvailable);
        Number(玩家本地星期几, static _ => (int)LocalNow.DayOfWeek);
        WallTime(玩家本地时间, static () => LocalNow, static () => WebTime.timeZoneSpan);
        WallTime(GMT时间, static () => WebTime.Now, static () => TimeSpan.Zero);
        WallTime(首次安装本地时间, static () => VekUserInfo.InstallTime + WebTime.timeZoneSpan, static () => WebTime.timeZoneSpan);
        WallTime(首次安装GMT时间, static () => VekUserInfo.InstallTime, static () => TimeSpan.Zero);
        // Seconds of the local day on both sides.
        Add(玩家本地小时与分钟, static (literal, isRight) => (int)(isRight ? ParseTime("1970-01-01_" + literal) : LocalNow).TimeOfDay.TotalSeconds,
            static _ => LocalNow.ToString(TimeOfDayFormat, CultureInfo.InvariantCulture));
    }

    private static void AddVersions() {
        Text(游戏ID, static () => VekUserInfo.AppID);
        Text(游戏ID含平台ID, static () => VekUserInfo.AppIDWithPlatform);
        Text(包名, static () => SDKManager.SDKSettings.packageId);
        Text(渠道名称, static () => VekUserInfo.ChannelName);
        Text(渠道ID, static () => VekUserInfo.ChannelID);
        AppVersion(玩家当前版本号, static () => VekUserInfo.AppVersion);
        AppVersion(首次安装版本号, static () => VekUserInfo.InstallVersion);
        Number(玩家当前表格版本号, static _ => VekUserInfo.TableVersionMain, static _ => VekUserInfo.TableVersion.VersionName);
        Number(首次安装表格版本号, static _ => VekUserInfo.InstallTableVersion.LeftVersionNumber, static _ => VekUserInfo.InstallTableVersion.VersionName);
    }

    private static void AddDevice() {
        Flag(是否联网, static _ => VekUserInfo.IsNetworkAvailable);
        Text(玩家地区缩写, static () => VekUserInfo.CountryShortName);
        Text(玩家系统语言, static () => VekUserInfo.AppSystemLanguage);
        Flag(玩家系统是否为iOS, static _ => VekUserInfo.IsPlatformIOS);
        Flag(玩家系统是否为Android, static _ => SDKManager.IsPlatformAndroid());
        Text(玩家设备名称, static () => VekUserInfo.DeviceName);
        Text(玩家设备型号, static () => VekUserInfo.DeviceModel);
        Text(玩家设备系统名称, static () => VekUserInfo.DeviceSystemName);
        Number(玩家设备内存MB, static _ => VekUserInfo.DeviceMemorySize);
        Number(玩家设备CPU频率MHz, static _ => VekUserInfo.DeviceCpuFrequency);
        Number(系统版本号, static _ => VekUserInfo.IsPlatformIOS ? SDKManager.GetIosSystemVersion() : SDKManager.GetAndroidAPIVersion());
        Number(iOS设备版本号, static _ => SDKManager.GetIosDeviceVersion());
    }

    private static void Add(VekPresetCondition name, Func<string?, bool, double>? toDouble, Func<string?, string>? toString) =>
        VekCondition.AddConditionVariableTemplate(new(name.ToString(), toDouble, toString));

    private static void Text(VekPresetCondition name, Func<string> value) => Add(name, null, _ => value());
    private static void Flag(VekPresetCondition name, Func<string, bool> value) => Number(name, args => value(args) ? 1 : 0);

    private static void Number(VekPresetCondition name, Func<string, double> value, Func<string?, string>? text = null) =>
        Add(name, (args, isRight) => isRight ? throw NoNumber(name, args) : value(args ?? ""), text);

    private static void Member<T>(VekPresetCondition name, Func<T> value) where T : struct, Enum {
        Add(name, (literal, isRight) => Convert.ToInt32(isRight ? Parse(literal) : value()), _ => value().ToString());

        T Parse(string? literal) => Enum.TryParse(literal, out T member) ? member : throw NoNumber(name, literal);
    }

    private static void AppVersion(VekPresetCondition name, Func<string> version) =>
        Add(name, (literal, isRight) => VekUtils.ConvertVersionNameToVersionCode(isRight ? literal! : version()), _ => version());

    /// <summary>A time as the clocks of a zone show it. As a number it is Unix seconds.</summary>
    private static void WallTime(VekPresetCondition name, Func<DateTime> time, Func<TimeSpan> zone) =>
        Add(name, (literal, isRight) => (long)((isRight ? ParseTime(literal) : time()) - DateTime.UnixEpoch - zone()).TotalSeconds,
            _ => time().ToString(TimeFormat, CultureInfo.InvariantCulture));

    private static DateTime ParseTime(string? text) =>
        DateTime.TryParseExact(text, TimeFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)
            ? time
            : throw new FormatException("VekCondition: 无法转换右值时间！待转换值为：" + text);

    private static FormatException NoNumber(VekPresetCondition name, string? literal) => new($"VekCondition: {name} 的右值 {literal} 不能被转换为double");
}
