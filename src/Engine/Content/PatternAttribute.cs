namespace Lanternwood.Engine;

/// <summary>An operation that attack scripts and pattern texts may name as well. Its argument is checked when content is loaded.</summary>
public class PatternAttribute : OperationAttribute {
    /// <summary>Throws a <see cref="FormatException"/> if the text is no argument for the pattern.</summary>
    public virtual void Check(string argument) { }
}
