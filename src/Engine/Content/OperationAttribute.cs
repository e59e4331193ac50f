namespace Lanternwood.Engine;

/// <summary>Lets content call a component's method by name: event lists, clip events, messages.</summary>
[AttributeUsage(AttributeTargets.Method)]
public class OperationAttribute : Attribute;
