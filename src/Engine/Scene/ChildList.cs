namespace Lanternwood.Engine;

/// <summary>Children in order. Copy on write: a loop sees the list as it was when the loop began.</summary>
public sealed class ChildList {
    private Node[] items = [];
    private int readers;

    public int Count { get; private set; }
    public Node this[int index] => index < Count ? items[index] : throw new ArgumentOutOfRangeException(nameof(index));

    public int IndexOf(Node node) => Array.IndexOf(items, node, 0, Count);

    internal void Insert(int index, Node node) {
        MakeWritable(Count + 1);
        Array.Copy(items, index, items, index + 1, Count - index);
        items[index] = node;
        Count++;
    }

    internal void Remove(Node node) {
        int index = IndexOf(node);
        if (index < 0) return;
        MakeWritable(Count);
        Count--;
        Array.Copy(items, index + 1, items, index, Count - index);
        items[Count] = null!;
    }

    private void MakeWritable(int size) {
        if (readers == 0 && size <= items.Length) return;
        var fresh = new Node[size <= items.Length ? items.Length : Math.Max(4, size * 2)];
        Array.Copy(items, fresh, Count);
        items = fresh;
        readers = 0;
    }

    public Enumerator GetEnumerator() => new(this);

    public struct Enumerator : IDisposable {
        private readonly ChildList list;
        private readonly Node[] items;
        private readonly int count;
        private int index;

        internal Enumerator(ChildList list) {
            this.list = list;
            items = list.items;
            count = list.Count;
            index = -1;
            list.readers++;
        }

        public readonly Node Current => items[index];
        public bool MoveNext() => ++index < count;
        public readonly void Dispose() {
            if (ReferenceEquals(list.items, items) && list.readers > 0) list.readers--;
        }
    }
}
