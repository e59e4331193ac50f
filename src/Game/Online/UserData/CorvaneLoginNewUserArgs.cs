namespace Lanternwood.Game;

/// <summary>What an account is registered with.</summary>
public sealed class CorvaneLoginNewUserArgs(string account, CorvaneLoginChannelType type = CorvaneLoginChannelType.Facebook,
    CorvaneLoginAccountType accountType = CorvaneLoginAccountType.Email) {
    public readonly string account = account;
    public readonly CorvaneLoginChannelType type = type;
    public readonly CorvaneLoginAccountType accountType = accountType;
    public readonly string regionEquipment = SDKManager.GetCountryShortName(), languagesEquipment = Device.Language, gpsEquipment = "";
    public readonly int lastloginDays = EventTracker.TotalActiveDays - 1;

    public Dictionary<string, string> GetArgsMap() => new() {
        ["account"] = account,
        ["type"] = $"{(int)type}",
        ["accountType"] = $"{(int)accountType}",
        ["regionEquipment"] = regionEquipment,
        ["languagesEquipment"] = languagesEquipment,
        ["gpsEquipment"] = gpsEquipment,
        ["lastloginDays"] = $"{lastloginDays}",
    };
}
