using System.Reflection;

namespace Lanternwood.Engine;

/// <summary>A member of a component, record or table row that is set by name.</summary>
public sealed class Field {
    private readonly MemberInfo member;

    internal Field(MemberInfo member) {
        this.member = member;
        Type = (member as FieldInfo)?.FieldType ?? ((PropertyInfo)member).PropertyType;
    }

    public string Name => member.Name;
    public Type Type { get; }
    /// <summary>The class that declares it.</summary>
    public Type Owner => member.DeclaringType!;
    public bool IsPrivate => member is FieldInfo { IsPrivate: true };

    /// <summary>The marker of a kind that this member itself carries, if any.</summary>
    public TMark? Mark<TMark>() where TMark : Attribute => member.GetCustomAttribute<TMark>(false);

    public object? Get(object owner) => member is FieldInfo f ? f.GetValue(owner) : ((PropertyInfo)member).GetValue(owner);
    public void Set(object owner, object? value) {
        if (member is FieldInfo f) f.SetValue(owner, value);
        else ((PropertyInfo)member).SetValue(owner, value);
    }
}
