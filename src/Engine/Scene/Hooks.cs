using System.Collections.Concurrent;
using System.Reflection;

namespace Lanternwood.Engine;

/// <summary>Which hooks a component type overrides, and its place in the order of every pass.</summary>
internal sealed class Hooks {
    private static readonly ConcurrentDictionary<Type, Hooks> known = [];

    public readonly bool Step, Frame, Late, Contact, Trigger;
    public readonly int Order;

    private Hooks(Type type) {
        Step = Has(type, nameof(Component.OnStep));
        Frame = Has(type, nameof(Component.OnFrame));
        Late = Has(type, nameof(Component.OnLate));
        Contact = Has(type, nameof(Component.OnContactBegin))
            || Has(type, nameof(Component.OnContactStay))
            || Has(type, nameof(Component.OnContactEnd));
        Trigger = Has(type, nameof(Component.OnTriggerEnter))
            || Has(type, nameof(Component.OnTriggerStay))
            || Has(type, nameof(Component.OnTriggerExit));
        Order = type.GetCustomAttribute<OrderAttribute>()?.Value ?? 0;
    }

    public static Hooks Of(Type type) => known.GetOrAdd(type, static type => new(type));

    private static bool Has(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)!.DeclaringType != typeof(Component);
}
