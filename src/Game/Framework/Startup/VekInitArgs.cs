namespace Lanternwood.Game;

/// <summary>What the services want to know before they start.</summary>
public static class VekInitArgs {
    private static ToleranceJsonData argsJson = new();

    public static void Init() => ReloadArgsFromResources();

    public static void ReloadArgsFromResources() => argsJson = IniReader.ReadFromResource("table/VekInitArgs")?.keyValues
        ?? throw new FileNotFoundException("无法找到 VekInitArgs.txt 工具类初始参数设定！");

    public static ToleranceJsonData GetBase(string argsKey) => argsJson.HasError ? argsJson : argsJson[argsKey];
    public static ToleranceJsonData GetValue(string argsKey) => GetBase(argsKey)["Value"];
    public static ToleranceJsonData GetEditor(string argsKey) => GetBase(argsKey)["Editor"];
}
