using System.Globalization;

namespace Lanternwood.Game;

/// <summary>A fact that conditions can name, as a number, a text or both.</summary>
public sealed class ConditionUnitVariable {
    public string unitValueBase = "";
    /// <summary>The value for an argument; with the flag, the text is a literal to be converted into the variable's unit.</summary>
    public Func<string?, bool, double>? methodConvertToDouble;
    public Func<string?, string>? methodConvertToString;

    public ConditionUnitVariable(string name, Func<string?, bool, double>? toDouble, Func<string?, string>? toString) =>
        Set(name, toDouble, toString);

    public void Set(string name, Func<string?, bool, double>? toDouble, Func<string?, string>? toString) =>
        (unitValueBase, methodConvertToDouble, methodConvertToString) = (name, toDouble, toString);

    public double GetDoubleValue(string? args, bool argsFromRightValue) =>
        methodConvertToDouble?.Invoke(args, argsFromRightValue)
        ?? (argsFromRightValue ? null : ConditionUnit.Number(methodConvertToString?.Invoke(args)))
        ?? throw new FormatException("VekCondition：不能将变量单元转换到double类型！单元值：" + unitValueBase);

    public string GetStringValue(string? args) {
        if (methodConvertToString is not null) return methodConvertToString(args);
        if (methodConvertToDouble is null) throw new FormatException("VekCondition：变量没有字符串转换方案！待转换的变量：" + unitValueBase);
        return Math.Round(methodConvertToDouble(args, false)).ToString(CultureInfo.InvariantCulture);
    }
}
