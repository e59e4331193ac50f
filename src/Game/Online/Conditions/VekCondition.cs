using System.Text.RegularExpressions;

namespace Lanternwood.Game;

/// <summary>
/// The language in which settings from the server say for whom they are: comparisons of variables with literals, joined by
/// &amp;&amp;, || and !, such as 玩家当前版本号 >= 1.2.0 &amp;&amp; 渠道名称 === Huawei.
/// </summary>
public static partial class VekCondition {
    private const int ListTimeoutSeconds = 10, AwaitedListTimeoutSeconds = 5;

    private static readonly char[] argsDelims = ['[', ']'];
    private static readonly Dictionary<string, ConditionUnitVariable> conditionVariableConvertor = [];
    /// <summary>"list|value" of the list tests that were sent to the server in this run.</summary>
    private static readonly HashSet<string> autoRequestServerContainFlag = [];
    private static bool isInit;

    internal static readonly Dictionary<string, ConditionOperator> conditionConvertor = new() {
        ["=="] = ConditionOperator.等于,
        ["="] = ConditionOperator.等于,
        ["!="] = ConditionOperator.不等于,
        [">"] = ConditionOperator.大于,
        ["<"] = ConditionOperator.小于,
        [">="] = ConditionOperator.大于等于,
        ["<="] = ConditionOperator.小于等于,
        ["==="] = ConditionOperator.字串等于,
        [">>"] = ConditionOperator.字串包含,
        ["<<"] = ConditionOperator.字串包含于,
        ["<<<"] = ConditionOperator.字串包含于逗号组,
        ["<<<<"] = ConditionOperator.字串异步包含于网络组,
        ["&&"] = ConditionOperator.并且,
        ["&"] = ConditionOperator.并且,
        ["||"] = ConditionOperator.或者,
        ["|"] = ConditionOperator.或者,
        ["!"] = ConditionOperator.取反,
    };

    /// <summary>Also run by the first use: the ad layer asks for the debug mode before this service has its turn in the start-up.</summary>
    public static void Init() {
        if (isInit) return;
        isInit = true;
        VekUserInfo.Init();
        VekPresetConditionInit.Init();
    }

    public static void AddConditionVariableTemplate(ConditionUnitVariable variable) {
        Init();
        conditionVariableConvertor[variable.unitValueBase] = variable;
    }

    public static ConditionUnitVariable? GetVariable(string name) {
        Init();
        return conditionVariableConvertor.GetValueOrDefault(name);
    }

    public static void SetAutoRequestServerContainDirty() => autoRequestServerContainFlag.Clear();
    public static ConditionUnitVariable? GetVariable(VekPresetCondition presetVariable) => GetVariable(presetVariable.ToString());

    public static string? GetVariableStringValue(string name, string? args = null) => OrNone(() => Known(name).GetStringValue(args));
    public static double? GetVariableDoubleValue(string name, string? args = null) =>
        OrNone<double?>(() => Known(name).GetDoubleValue(args, argsFromRightValue: false));
    public static string? ToVariableStringValue(this VekPresetCondition presetVariable, string? args = null) =>
        GetVariableStringValue($"{presetVariable}", args);
    public static double? ToVariableDoubleValue(this VekPresetCondition presetVariable, string? args = null) =>
        GetVariableDoubleValue($"{presetVariable}", args);

    private static ConditionUnitVariable Known(string name) => GetVariable(name) ?? throw new FormatException($"VekCondition: 无法找到{name}变量！");

    /// <summary>None for a literal.</summary>
    public static ConditionUnitVariableWithArgs? GetUnitVariable(string text) {
        if (!text.Contains(argsDelims[0])) return GetVariable(text) is { } plain ? new(plain, null) : null;
        if (text.Split(argsDelims, StringSplitOptions.RemoveEmptyEntries) is not [var name, var args])
            throw new FormatException("VekCondition：无法获取变量参数！");
        return new(GetVariable(name) ?? throw new FormatException("VekCondition：变量有参数，但找不到变量模板！输入值：" + text), args);
    }

    /// <summary>None after an error, which is logged. A list test gives the server's last answer, and asks for a new one.</summary>
    public static bool? Evaluate(string? expression) {
        if (string.IsNullOrWhiteSpace(expression)) return true;
        return OrNone<bool?>(() => new ConditionLogic(new ComparisonReader(expression).Reduce()).Evaluate());
    }

    /// <summary>The same, once the server has answered the list tests.</summary>
    public static void EvaluateAsync(string? expression, Action<bool?> onResult) {
        var tests = OrNone(() => ListTest().Matches(expression ?? "").Select(CutOut).ToList());
        if (tests is null) onResult(null);
        else if (tests.Count == 0 || !Consent.IsGiven) onResult(Evaluate(expression));
        else AskServer(expression!.ToCharArray(), tests, onResult);

        static AsyncConditionArgs CutOut(Match test) => new(test.Index, test.Index + test.Length - 1,
            new ConditionUnit(test.Groups[1].Value).ValueString, new ConditionUnit(test.Groups[2].Value).ValueString);
    }

    private static void AskServer(char[] expression, List<AsyncConditionArgs> tests, Action<bool?> onResult) {
        int awaited = tests.Count;
        foreach (var test in tests) {
            VekServerArgs.QueryServerKeyListContain(test.rightValue, test.leftValue, answer => {
                bool isContained = answer ?? VekServerArgs.QueryLastSaveKeyListContain(test.rightValue, test.leftValue);
                // As long as what it replaces, so that the other tests keep their places.
                (isContained ? "1==1" : "0==1").PadRight(test.endIndex - test.startIndex + 1).CopyTo(expression.AsSpan(test.startIndex));
                awaited--;
                if (awaited == 0) onResult(Evaluate(new string(expression)));
            }, AwaitedListTimeoutSeconds);
        }
    }

    internal static bool CalShortExpression(ConditionUnit a, ConditionUnit b, ConditionOperator comparison) {
        if (comparison >= ConditionOperator.字串等于) return CompareTexts(a.ValueString, b.ValueString, comparison);
        double x = a.ValueDouble;
        // A date, a version name or a player type means what the variable on the left makes of it.
        double y = a.linkedVariable is { } left && !b.IsLinkedVariable
            ? ConditionUnit.Number(b.unitValue) ?? left.variable.GetDoubleValue(b.unitValue, argsFromRightValue: true)
            : b.ValueDouble;
        return comparison switch {
            ConditionOperator.等于 => x == y,
            ConditionOperator.不等于 => x != y,
            ConditionOperator.大于 => x > y,
            ConditionOperator.小于 => x < y,
            ConditionOperator.大于等于 => x >= y,
            _ => x <= y,
        };
    }

    private static bool CompareTexts(string a, string b, ConditionOperator comparison) => comparison switch {
        ConditionOperator.字串等于 => a == b,
        ConditionOperator.字串包含 => a.Contains(b),
        ConditionOperator.字串包含于 => b.Contains(a),
        ConditionOperator.字串包含于逗号组 => $",{b},".Contains($",{a},"),
        _ => IsInServerList(list: b, value: a),
    };

    // A list test sends a fact about the player, so it needs the consent.
    private static bool IsInServerList(string list, string value) {
        if (Consent.IsGiven && autoRequestServerContainFlag.Add($"{list}|{value}"))
            VekServerArgs.QueryServerKeyListContain(list, value, null, ListTimeoutSeconds);
        return VekServerArgs.QueryLastSaveKeyListContain(list, value);
    }

    private static T? OrNone<T>(Func<T> evaluate) {
        try { return evaluate(); }
        catch (Exception error) {
            Log.Error(error.Message);
            return default;
        }
    }

    [GeneratedRegex(@"([^ \r\n!&()<>|]+)[ \r\n]*<<<<[ \r\n]*([^ \r\n!&()<>|]+)")]
    private static partial Regex ListTest();
}
