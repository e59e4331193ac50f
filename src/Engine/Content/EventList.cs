namespace Lanternwood.Engine;

/// <summary>An event as an ordered list of written entries and code actions. It can change while it runs.</summary>
public sealed class EventList {
    private readonly List<object> calls = [];

    /// <summary>Whose event this is; entries without a target look for one from here upwards.</summary>
    public Component? Owner;

    public int Count => calls.Count;
    public IEnumerable<EventEntry> Entries => calls.OfType<EventEntry>();

    public void Add(EventEntry entry) => calls.Add(entry);
    public void Add(Action action) => calls.Add(action);
    public void Add(Action<object?> action) => calls.Add(action);
    public void Remove(EventEntry entry) => calls.Remove(entry);
    public void Remove(Delegate action) => calls.Remove(action);
    public void Clear() => calls.Clear();

    public void Invoke(object? argument = null) {
        if (calls.Count == 0) return;
        if (calls.Count == 1) {
            Call(calls[0], argument);
            return;
        }
        foreach (object call in calls.ToArray()) Call(call, argument);
    }

    /// <summary>Calls a written entry with the argument given, whatever it has of its own.</summary>
    public void Relay(EventEntry entry, object? argument) {
        try { Send(entry, argument); }
        catch (Exception error) { Log.Exception(error, Owner?.Node.Path ?? ""); }
    }

    private void Call(object call, object? argument) {
        try {
            if (call is Action action) action();
            else if (call is Action<object?> withArgument) withArgument(argument);
            else if (call is EventEntry entry) Send(entry, entry.Argument ?? argument);
        }
        catch (Exception error) { Log.Exception(error, Owner?.Node.Path ?? ""); }
    }

    private void Send(EventEntry entry, object? value) {
        var target = entry.Target ?? NearestReceiver(entry.Operation, value);
        if (!target.Alive()) return;
        if (Operations.Find(target.GetType(), entry.Operation, value) is { } operation) operation.Invoke(target, value);
        else Log.Error($"{target.Node.Path}: {target.GetType().Name} has no operation '{entry.Operation}'");
    }

    private Component? NearestReceiver(string name, object? value) {
        for (var node = Owner?.Node; node is not null; node = node.Parent)
            foreach (var component in node.ComponentList)
                if (Operations.Find(component.GetType(), name, value) is not null) return component;
        Log.Error($"{Owner?.Node.Path}: nobody here has an operation '{name}'");
        return null;
    }

    internal EventList Copy(Dictionary<Thing, Thing> copies) {
        var copy = new EventList { Owner = Owner is not null && copies.TryGetValue(Owner, out var owner) ? (Component)owner : Owner };
        foreach (object call in calls) copy.calls.Add(call is EventEntry entry ? Fields.Copy(entry, copies) : call);
        return copy;
    }
}
