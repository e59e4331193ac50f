using System.Reflection;

namespace Lanternwood.Engine;

/// <summary>A method that content can call by name.</summary>
public sealed class Operation {
    private readonly MethodInfo method;
    private readonly PatternAttribute? pattern;

    internal Operation(MethodInfo method) {
        this.method = method;
        Parameters = method.GetParameters();
        pattern = method.GetCustomAttribute<OperationAttribute>(inherit: true) as PatternAttribute;
    }

    public string Name => method.Name;
    public ParameterInfo[] Parameters { get; }
    public bool IsPattern => pattern is not null;
    public bool TakesText => Parameters is [var only] && only.ParameterType == typeof(string);

    /// <summary>Throws a <see cref="FormatException"/> if a call with this one argument, or none, could not work.</summary>
    public void Check(string? argument) {
        if (TakesText) {
            pattern?.Check(argument ?? "");
            return;
        }
        if (Parameters.Skip(argument is null ? 0 : 1).FirstOrDefault(static p => !p.HasDefaultValue) is { } missing)
            throw new FormatException($"'{missing.Name}' is missing");
        if (argument is not null && Parameters is [var first, ..]) Convert(argument, first.ParameterType);
    }

    /// <summary>Calls it; missing arguments take their defaults, texts are converted by parameter type.</summary>
    public object? Invoke(Component target, params ReadOnlySpan<object?> arguments) {
        object?[] values = Parameters.Length == 0 ? [] : new object?[Parameters.Length];
        for (int i = 0; i < values.Length; i++) {
            var parameter = Parameters[i];
            if (i < arguments.Length) values[i] = Convert(arguments[i], parameter.ParameterType);
            else if (parameter.HasDefaultValue) values[i] = parameter.DefaultValue;
            else values[i] = Convert(null, parameter.ParameterType);
        }
        return method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, values, null);
    }

    /// <summary>Converts a value to a parameter's type; null gives the type's default.</summary>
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
