using System.Globalization;
using System.Text.RegularExpressions;

namespace Lanternwood.Game;

/// <summary>
/// All attack scripts of the game. A script is a head with an id and the distances it is for, and steps of a time and a pattern:
/// <code>
/// Skill_3_2_8
/// {
///     0.5,ContinuousShot(101011)
///     1.2,AtkEnd()
/// }
/// </code>
/// </summary>
public sealed partial class SkillSystem : Component {
    private const string ScriptPath = "table/SkillConfig.txt";

    public static SkillSystem instance { get; private set; } = null!;

    public List<SkillGroupInfo> skillGroupInfos = [];

    protected override void OnCreated() {
        if (!instance.Alive()) instance = this;
        LoadSKillConfig();
    }

    public void LoadSKillConfig() {
        if (HotFix.GetTextFromSmartPath(ScriptPath) is not { Length: > 0 } script) return;
        Read(script);
        Log.Message("LoadSucces");
    }

    /// <summary>Adds the scripts of a text. Bad lines are named and left out.</summary>
    public void Read(string script) {
        SkillGroupInfo? open = null;
        // A downloaded script cannot hold line feeds: its lines end with carriage returns.
        string[] lines = script.Split(["\r\n", "\r", "\n"], StringSplitOptions.None);
        for (int i = 0; i < lines.Length; i++) {
            // Blanks and all characters outside ASCII are dropped, so Chinese text is a comment.
            string line = Unprintable().Replace(lines[i], "");
            if (line.Length == 0 || line[0] == '{') continue;
            try {
                if (line.StartsWith("Skill", StringComparison.Ordinal)) open = ReadHead(line);
                else if (line[0] != '}') ReadStep(line, open ?? throw new FormatException("a step outside of a script"));
                else if (open is not null) {
                    skillGroupInfos.Add(open);
                    open = null;
                }
            }
            catch (Exception error) { Log.Exception(error, $"{ScriptPath}: 请检查第{i + 1}行"); }
        }
    }

    private static SkillGroupInfo ReadHead(string line) {
        var numbers = Digits().Matches(line);
        return new() { id = int.Parse(numbers[0].Value, CultureInfo.InvariantCulture), minDistance = Distance(1), maxDistance = Distance(2) };

        float Distance(int i) => i < numbers.Count ? float.Parse(numbers[i].Value, CultureInfo.InvariantCulture) : 0;
    }

    private static void ReadStep(string line, SkillGroupInfo group) {
        int comma = line.IndexOf(',');
        int bracket = line.IndexOf('(');
        if (comma < 0 || bracket < comma) throw new FormatException($"'{line}' is no step");
        float time = float.Parse(line.AsSpan(0, comma), CultureInfo.InvariantCulture);
        var step = new SkillInfo();
        step.Init(line[(comma + 1)..bracket], line[(bracket + 1)..^1], typeof(CharacterEnemy));
        if (!group.skillTimeLine.dic.TryGetValue(time, out var steps)) {
            steps = [];
            group.skillTimeLine.Add(time, steps);
        }
        steps.Add(step);
    }

    public SkillGroupInfo? GetSkillGroupById(int id) => skillGroupInfos.Find(g => g.id == id);
    public DicPlus<float, List<SkillInfo>>? GetTimeLine(int id) => GetSkillGroupById(id)?.skillTimeLine;

    [GeneratedRegex("[^!-~]")]
    private static partial Regex Unprintable();
    [GeneratedRegex("[0-9]+")]
    private static partial Regex Digits();
}
