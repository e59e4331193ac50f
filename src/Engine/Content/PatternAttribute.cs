using System.Reflection;

namespace Lanternwood.Engine;

/// <summary>An operation that attack scripts and pattern texts may name as well.</summary>
public sealed class PatternAttribute : OperationAttribute;
