namespace Lanternwood.Game;

/// <summary>{"target":[...]}</summary>
public sealed class SerializationHashSet<T> : ICollectionForm {
    [Saved] private List<T> target = [];

    private SerializationHashSet() { }
    public SerializationHashSet(HashSet<T> _target) => target = [.. _target];

    public HashSet<T> ToHashSet() => [.. target];
    object ICollectionForm.Collection => ToHashSet();
}
