using System.Reflection;

namespace Lanternwood.Engine;

/// <summary>A method that content can call by name.</summary>
public sealed class Operation {
    private readonly MethodInfo method;

    internal Operation(MethodInfo method) {
        this.method = method;
        Parameters = method.GetParameters();
        IsPattern = method.GetCustomAttribute<OperationAttribute>(true) is PatternAttribute;
    }

    public string Name => method.Name;
    public Type Owner => method.DeclaringType!;
    public ParameterInfo[] Parameters { get; }
    public bool IsPattern { get; }

    /// <summary>Calls it; missing arguments take their defaults, texts are converted by parameter type.</summary>
    public object? Invoke(Component target, params ReadOnlySpan<object?> arguments) {
        object?[] values = Parameters.Length == 0 ? [] : new object?[Parameters.Length];
        for (int i = 0; i < values.Length; i++)
            values[i] = i < arguments.Length ? Convert(arguments[i], Parameters[i].ParameterType)
                : Parameters[i].HasDefaultValue ? Parameters[i].DefaultValue
                : Parameters[i].ParameterType.IsValueType ? Activator.CreateInstance(Parameters[i].ParameterType) : null;
        return method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, values, null);
    }

    /// <summary>A value as a parameter of this type takes it.</summary>
    public static object? Convert(object? value, Type type) {
        if (value is null) return type.IsValueType ? Activator.CreateInstance(type) : null;
        if (type.IsInstanceOfType(value)) return value;
        if (value is string text) return Fields.Parse(type, text);
        if (type == typeof(string)) return value switch {
            float number => number.ToPlain(),
            double number => number.ToPlain(),
            _ => System.Convert.ToString(value, System.Globalization.CultureInfo.InvariantCulture),
        };
        return type.IsEnum ? Enum.ToObject(type, value) : System.Convert.ChangeType(value, type, System.Globalization.CultureInfo.InvariantCulture);
    }
}
