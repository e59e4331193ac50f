namespace Lanternwood.Game;

/// <summary>The account service's numbers for the store channels.</summary>
public static class NubiroChannelIds {
    public static readonly IReadOnlyDictionary<string, int> ByChannel = new Dictionary<string, int> {
        ["Weixin"] = 1,
        ["QQ"] = 2,
        ["Vivo"] = 3,
        ["Oppo"] = 4,
        ["Huawei"] = 5,
        ["4399"] = 6,
        ["YYB"] = 7,
        ["Xiaomi"] = 8,
        ["Toutiao"] = 100,
        ["Taptap"] = 101,
        ["3839"] = 102,
    };

    public static readonly IReadOnlyDictionary<int, string> ChannelByLoginType = new Dictionary<int, string> { [1] = "Weixin", [2] = "QQ" };
}
