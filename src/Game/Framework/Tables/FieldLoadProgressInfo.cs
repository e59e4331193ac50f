using System.Globalization;
using System.Reflection;

namespace Lanternwood.Game;

/// <summary>One cell of a row that is being loaded. It is used again for the next cell: do not keep it.</summary>
public sealed class FieldLoadProgressInfo {
    public object? ObjectInstance;
    /// <summary>True once per row, after its last cell; there is no cell then.</summary>
    public bool IsFinished;
    /// <summary>None for a column that no field is named after.</summary>
    public FieldInfo? NowFieldInfo;
    public string TableKey = "";
    public string TableValue = "";

    /// <summary>Stores the cell in its field.</summary>
    public void AutoSetTableValueToFieldInfo(bool isStrId = false) {
        if (ObjectInstance is null || NowFieldInfo is null) return;
        object value = TableKey switch {
            "id" when isStrId => TableValue,
            "id" => int.Parse(TableValue, CultureInfo.InvariantCulture),
            _ => DataCoder.ConvertStringToUniversalValue(TableValue, NowFieldInfo.FieldType),
        };
        NowFieldInfo.SetValue(ObjectInstance, value);
    }
}
