using System.Globalization;

namespace Lanternwood.Game;

/// <summary>One side of a comparison: a variable or a literal.</summary>
public readonly struct ConditionUnit(string text) {
    public readonly string unitValue = text;
    public readonly ConditionUnitVariableWithArgs? linkedVariable = VekCondition.GetUnitVariable(text);

    public bool IsLinkedVariable => linkedVariable is not null;
    public string ValueString => linkedVariable?.variable.GetStringValue(linkedVariable.args) ?? unitValue;

    public double ValueDouble => linkedVariable?.variable.GetDoubleValue(linkedVariable.args, argsFromRightValue: false)
        ?? Number(unitValue) ?? throw new FormatException("VekCondition：不能将字符单元转换到double类型！单元值：" + unitValue);

    internal static double? Number(string? text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double value) ? value : null;
}
