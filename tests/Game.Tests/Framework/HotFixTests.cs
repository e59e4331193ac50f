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
    [InlineData("1.004", "downloaded")]
    [InlineData("1.003", "built-in")]
    [InlineData("2.009", "built-in")]
    [InlineData("1.004", "built-in", """{"x": {"id": "x"}}""")]
    [InlineData("1.004", "built-in", "{")]
    [InlineData("1.004", "built-in", "[]")]
    [InlineData("1.004", "built-in", """{"error": "not found"}""")]
    public void Newer_tables_of_the_same_game_are_used_and_bad_ones_are_not(string version, string used, string? damaged = null) {
        ExpectErrors("the downloaded", "table_prefab", "Can not convert");
        Content("table/TableVersion.ini", "[Version]\nVersion=1.003\n[A]\nCountry=US");
        Content(Table + ".json", Row("built-in"));
        Content("text/atx_files.txt", "text/main");
        Content("text/main.json", """{"hello": {"Default": "built-in"}}""");
        Download("table/TableVersion.txt", $"[Version]\nVersion={version}\n[A]\nCountry=US", false);
        // The copy that comes first for this country.
        Download("table/A/table_prefab.json", damaged ?? Row("downloaded"));
        Download("table/main.json", damaged ?? $$$"""{"hello": {"Default": "{{{used}}}"}}""");
        HotFix.Init();
        Assert.True(StaticGroup<PrefabInfo>.ReloadFromJsonFile(Table));
        Assert.Equal(used, StaticGroup<PrefabInfo>.GetStaticInfoById(1)!.name);
        StaticText.Init();
        Assert.Equal(used, "hello".ToText());
        Assert.Equal(damaged is not null, Lines.Any(l => l.Contains("table/A/table_prefab")));
    }
}
