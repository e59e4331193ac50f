using System.Text.RegularExpressions;

namespace Lanternwood.Game.Tests;

/// <summary>Names that are written out in code and templates exist, whether or not a test ever gets there.</summary>
public sealed class NameLintTests : GameWorld {
    // A literal that ends in "_" or "/", has a placeholder or is followed by "+" is only a piece of a name.
    private const string Whole = """[^"{}]*[^"{}_/])"(?!\s*\+)""";

    private static readonly Dictionary<string, Func<string, bool>> exists = new() {
        ["sound"] = static name => Resources.File(name, SoundClip.Extension) is not null,
        ["text"] = StaticText.Texts.ContainsKey,
        ["pool"] = static name => ObjectPool.GetInstance().GetPathByName(name) is not null,
        ["picture"] = static name => Pictures.Load(name) is not null,
    };

    [Theory]
    [InlineData("sound", "src", "*.cs", "(?<!///.*)\"(Sound/" + Whole)]
    [InlineData("sound", "resources", "*.xml", """\b(Sound/\w+)""")]
    [InlineData("text", "src", "*.cs", "(?<!Find\\()\"(UI_" + Whole)]
    [InlineData("text", "src", "*.cs", """(?<![$+] ?)"(\w+)"\.ToText\(""")]
    [InlineData("text", "resources", "*.xml", """ [kK]ey="([^"]+)(?=")""")]
    [InlineData("pool", "src", "*.cs", """(?:GetObj|FromPool|PlayParticle|PlayParticleBySelf)\("(""" + Whole)]
    [InlineData("picture", "src", "*.cs", "\"(UIIcon/" + Whole)]
    public void Literal_names_exist(string kind, string folder, string files, string pattern) {
        UseShippedContent();
        StaticText.Init();
        ObjectPool.Init();
        var missing =
            from file in Directory.EnumerateFiles(Path.Combine(Resources.Root, "..", folder), files, SearchOption.AllDirectories)
            from match in Regex.Matches(File.ReadAllText(file), pattern)
            let name = match.Groups[1].Value
            where !exists[kind](name)
            select $"{Path.GetFileName(file)}: there is no {kind} '{name}'";
        string report = string.Join('\n', missing.Distinct());
        Assert.True(report.Length == 0, report);
    }
}
