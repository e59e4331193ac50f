namespace Lanternwood.Game;

/// <summary>A row of a table. Columns fill the public fields of their names.</summary>
public abstract class StaticInfo {
    /// <summary>A whole number or a text, as the table has it. A saved copy of a row lacks it.</summary>
    [NonSerialized] public object? id;

    public int Id { get => (int)id!; set => id = value; }
    public string IdStr { get => (string)id!; set => id = value; }

    /// <summary>
    /// Sees every cell before it is stored, and the end of the row. True keeps the cell from the field of its name: the row took it.
    /// </summary>
    public virtual bool OnFieldLoadProgress(FieldLoadProgressInfo progressInfo) => false;
}
