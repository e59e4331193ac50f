namespace Lanternwood.Game;

/// <summary>A row whose bad cells are named and left out: one of them must not cost the whole table.</summary>
public abstract class CheckedInfo : StaticInfo {
    private readonly List<string> faults = [];

    public sealed override bool OnFieldLoadProgress(FieldLoadProgressInfo progressInfo) {
        if (progressInfo.IsFinished) {
            Finish();
            if (faults.Count == 0) return true;
            Log.Error($"{TableAttribute.Of(GetType()).Path}.json: row {id}: {string.Join(", ", faults)}");
            LeaveOut();
            return true;
        }
        string cell = progressInfo.TableValue is "-" ? "" : progressInfo.TableValue;
        try {
            if (!Take(progressInfo.TableKey, cell)) progressInfo.AutoSetTableValueToFieldInfo();
        }
        catch (Exception error) when (error is FormatException or OverflowException or ArgumentException) {
            Fault($"{progressInfo.TableKey} '{cell}'");
        }
        return true;
    }

    /// <summary>For what shows only when all cells are known.</summary>
    protected void Fault(string what) => faults.Add(what);

    /// <summary>True for a cell that the row reads in its own way.</summary>
    protected virtual bool Take(string column, string cell) => false;
    /// <summary>After the last cell.</summary>
    protected virtual void Finish() { }
    /// <summary>The row has faults.</summary>
    protected virtual void LeaveOut() { }
}
