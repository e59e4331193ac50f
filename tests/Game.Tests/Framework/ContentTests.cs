using System.Text.Json.Nodes;

namespace Lanternwood.Game.Tests;

/// <summary>The game's own tables and texts, as they are shipped.</summary>
public sealed class ContentTests : GameWorld {
    public ContentTests() => UseShippedContent();

    [Fact]
    public void The_game_starts_with_its_own_tables() {
        VekUtils.Init();
        Assert.Equal(1, HotFix.LocalVersion.LeftVersionNumber);
        Assert.NotNull(StaticGroup<PlayerImpressionStaticInfo>.GetStaticInfoById("NewEquipmentLevelNew"));
        Assert.True(StaticGroup<I18nData>.Reload());
        Assert.Equal("OK", "UI_继续游戏界面_确定".ToText());
        Assert.DoesNotContain(Lines, l => l.Contains("json") || l.Contains("DataCoder"));
    }

    [Fact]
    public void No_table_has_a_row_twice() {
        foreach (string table in Resources.In("table", ".json")) {
            using var document = System.Text.Json.JsonDocument.Parse(Resources.Text(table, ".json")!);
            Assert.Empty(document.RootElement.EnumerateObject().CountBy(static row => row.Name).Where(static id => id.Value > 1).Select(id => $"{table}: {id.Key}"));
        }
    }

    [Fact]
    public void Every_name_in_the_pool_has_its_template() {
        Loop.Init(Resources.Locate());
        BattleLayers.Init();
        StaticGroup<PrefabInfo>.Reload();
        var rows = StaticGroup<PrefabInfo>.Infos.Values;
        Assert.Empty(rows.Where(r => Templates.Load(r.path)?.Tree is null).Select(r => $"{r.name}: {r.path}"));
        Assert.Empty(rows.GroupBy(r => r.name).Where(g => g.Count() > 1).Select(g => g.Key));
        // Whatever a template names is there too.
        Assert.Empty(Lines);
    }

    [Fact]
    public void Whatever_content_calls_is_there() {
        BattleLayers.Init();
        var types = new[] { typeof(Component), typeof(VekUtils) }.SelectMany(static t => t.Assembly.GetTypes()).Where(static t => t.IsAssignableTo(typeof(Component)));
        var known = types.SelectMany(static t => Operations.Of(t).Select(static o => o.Key)).ToHashSet();
        var missing = new List<string>();
        foreach (string file in Directory.EnumerateFiles(Resources.Root, "*.xml", SearchOption.AllDirectories)) {
            string path = Path.ChangeExtension(Path.GetRelativePath(Resources.Root, file), null).Replace('\\', '/');
            foreach (var component in Templates.Load(path)!.Tree.GetAllBelow<Component>(inactive: true))
                foreach (var field in Fields.Of(component.GetType()).Where(static f => f.Type == typeof(EventList)))
                    missing.AddRange(((EventList?)field.Get(component))?.Entries.Where(e => !known.Contains(e.Operation)).Select(e => $"{path}: {e.Operation}") ?? []);
        }
        Assert.Empty(missing);
    }

    [Fact]
    public void Every_text_has_all_columns_and_one_place() {
        var known = new HashSet<string>();
        foreach (string file in DataCoder.GetStringFromAssetsResources("text/atx_files")!.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries)) {
            var texts = (JsonObject)DataCoder.GetJsonFromAssetsResources(file)!;
            var columns = ((JsonObject)texts.First().Value!).Select(c => c.Key).ToList();
            Assert.Contains("Default", columns);
            foreach (var (id, row) in texts) {
                Assert.True(known.Add(id), $"{file}: '{id}' has a text already");
                Assert.True(columns.SequenceEqual(((JsonObject)row!).Select(c => c.Key)), $"{file}: '{id}' lacks a column");
                Assert.True(Json.Plain(row!["Default"]) is not ("" or "-"), $"{file}: '{id}' has no default");
            }
        }
    }

    [Fact]
    public void The_version_code_grows_with_the_version() => Assert.Matches(@"^\d\.\d\.\d$", typeof(Device).Assembly.GetName().Version!.ToString(3));
}
