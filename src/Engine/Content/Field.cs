using System.Reflection;
using System.Reflection.Emit;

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

    /// <summary>Reads without boxing, for what is read every frame.</summary>
    internal Func<object, T> Getter<T>() => Compile<Func<object, T>>(typeof(T), [typeof(object)], property?.GetMethod, OpCodes.Ldfld);
    /// <summary>Writes without boxing, for what is written every frame.</summary>
    internal Action<object, T> Setter<T>() => Compile<Action<object, T>>(null, [typeof(object), typeof(T)], property?.SetMethod, OpCodes.Stfld);

    private T Compile<T>(Type? result, Type[] parameters, MethodInfo? accessor, OpCode access) where T : Delegate {
        var method = new DynamicMethod(Name, result, parameters, typeof(Field).Module, skipVisibility: true);
        var code = method.GetILGenerator();
        code.Emit(OpCodes.Ldarg_0);
        code.Emit(OpCodes.Castclass, (field?.DeclaringType ?? property!.DeclaringType)!);
        if (parameters.Length > 1) code.Emit(OpCodes.Ldarg_1);
        if (accessor is not null) code.Emit(OpCodes.Callvirt, accessor);
        else code.Emit(access, field!);
        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<T>();
    }
}
