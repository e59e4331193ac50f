namespace Lanternwood.Game;

/// <summary>{"target":[...]}</summary>
public sealed class SerializationList<T> : ICollectionForm {
    [Saved] private List<T> target = [];

    private SerializationList() { }
    public SerializationList(List<T> _target) => target = _target;

    public List<T> ToList() => target;
    object ICollectionForm.Collection => target;
}
