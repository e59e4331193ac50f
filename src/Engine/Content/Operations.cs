using System.Collections.Concurrent;
using System.Reflection;

namespace Lanternwood.Engine;

/// <summary>The one register of methods that content can name.</summary>
public static class Operations {
    private static readonly ConcurrentDictionary<Type, ILookup<string, Operation>> ofType = [];

    public static ILookup<string, Operation> Of(Type component) => ofType.GetOrAdd(component, static type =>
        type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy)
            .Where(static m => m.IsDefined(typeof(OperationAttribute), inherit: true))
            .Select(static m => new Operation(m))
            .ToLookup(static o => o.Name));

    /// <summary>The operation of a name that fits an argument best; none if the component has none.</summary>
    public static Operation? Find(Type component, string name, object? argument = null) {
        Operation? first = null, parameterless = null;
        foreach (var operation in Of(component)[name]) {
            first ??= operation;
            if (operation.Parameters.Length == 0) parameterless ??= operation;
            else if (argument is not null && operation.Parameters[0].ParameterType.IsInstanceOfType(argument)) return operation;
        }
        return argument is null ? parameterless ?? first : first;
    }

    /// <summary>Calls the operation on every component of a node that has it. No receiver is no error.</summary>
    public static bool Send(this Node node, string name, object? argument = null) {
        bool received = false;
        foreach (var component in node.ComponentList.ToArray()) {
            if (component.Gone || Find(component.GetType(), name, argument) is not { } operation) continue;
            received = true;
            try { operation.Invoke(component, argument); }
            catch (Exception error) { Log.Exception(error, $"{node.Path}: {name}"); }
        }
        return received;
    }

    /// <summary>The same for a node and all below it.</summary>
    public static void SendBelow(this Node node, string name, object? argument = null) {
        node.Send(name, argument);
        foreach (var child in node.Children) child.SendBelow(name, argument);
    }
}
