using System.Text;

namespace Lanternwood.Game.Tests;

public sealed class HotFixTests : GameWorld {
    private const string Table = "table/table_prefab";

    private void Download(string path, string text, bool scrambled = true) {
        Directory.CreateDirectory(Path.GetDirectoryName(HotFix.CloudSavePath + path)!);
        var bytes = Encoding.UTF8.GetBytes(text);
        if (scrambled) for (int i = 0; i < bytes.Length; i++) bytes[i] = DataCoder.EncodeChar(bytes[i], i);
        File.WriteAllBytes(HotFix.CloudSavePath + path, bytes);
    }

    private static string Row(string name) => $$"""{"1": {"id": 1, "name": "{{name}}" } }""";

    [Theory]
    [InlineData("1.004", "downloaded", "downloaded")]
    [InlineData("1.003", "downloaded", "built-in")]
    [InlineData("2.009", "downloaded", "built-in")]
    [InlineData("1.004", null, "built-in")]
    public void Newer_tables_of_the_same_game_are_used_and_bad_ones_are_not(string version, string? name, string used) {
        Content("table/TableVersion.ini", "[Version]\nVersion=1.003\n[A]\nCountry=US");
        Content(Table + ".json", Row("built-in"));
        Download("table/TableVersion.txt", $"[Version]\nVersion={version}\n[A]\nCountry=US", false);
        // A bad cell, in the copy that comes first for this country.
        if (name is null) Download("table/A/table_prefab.json", """{"x": {"id": "x"}}""");
        else Download(Table + ".json", Row(name));
        HotFix.Init();
        Assert.True(StaticGroup<PrefabInfo>.ReloadFromJsonFile(Table));
        Assert.Equal(used, StaticGroup<PrefabInfo>.GetStaticInfoById(1)!.name);
    }
}
