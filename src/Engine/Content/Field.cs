using System.Reflection;

namespace Lanternwood.Engine;

/// <summary>A public member of a component or record that content can set and copies take over.</summary>
public sealed class Field {
    private readonly FieldInfo? field;
    private readonly PropertyInfo? property;

    internal Field(MemberInfo member) {
        field = member as FieldInfo;
        property = member as PropertyInfo;
        Name = member.Name;
        Type = field?.FieldType ?? property!.PropertyType;
    }

    public string Name { get; }
    public Type Type { get; }

    public object? Get(object owner) => field is not null ? field.GetValue(owner) : property!.GetValue(owner);
    public void Set(object owner, object? value) {
        if (field is not null) field.SetValue(owner, value);
        else property!.SetValue(owner, value);
    }
}
