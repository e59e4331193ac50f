namespace Lanternwood.Game;

/// <summary>
/// The name under which a type of records is saved. Players' saves hang on it: it stays for ever, whatever the type is called.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SavedAsAttribute(string name) : Attribute {
    public string Name { get; } = name;
}
