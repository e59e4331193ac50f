namespace Lanternwood.Game;

/// <summary>One step of an attack script: a pattern and its arguments, bound once when the script is read.</summary>
public struct SkillInfo {
    public object?[]? args;
    public Operation? method;

    /// <summary>Binds a pattern of a type. Only patterns can be named: a script may come from outside.</summary>
    public void Init(string methodName, string args, Type? source) {
        if (methodName.Length == 0 || source is null) return;
        string[] parts = args.Length == 0 ? [] : args.Split(',');
        var known = Operations.Of(source)[methodName].Where(static o => o.IsPattern).ToList();
        if (known.Count != 1) throw new MissingMethodException($"there {(known.Count == 0 ? "is no" : "are several")} '{methodName}'");
        method = known[0];
        this.args = new object?[method.Parameters.Length];
        for (int i = 0; i < this.args.Length; i++) {
            var parameter = method.Parameters[i];
            if (i < parts.Length) this.args[i] = Operation.Convert(parts[i], parameter.ParameterType);
            else if (parameter.HasDefaultValue) this.args[i] = parameter.DefaultValue;
            else if (parts.Length == 0 && method.Parameters.Length == 1 && parameter.ParameterType == typeof(string)) this.args[i] = "";
            else throw new FormatException($"请填写所有的非可选参数! '{methodName}' needs '{parameter.Name}'");
        }
        if (method.TakesText) method.Check(args);
    }

    public readonly void UseMethod(Component invoker) => method?.Invoke(invoker, args);
}
