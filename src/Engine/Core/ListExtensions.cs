namespace Lanternwood.Engine;

internal static class ListExtensions {
    /// <summary>Stable, without allocation, and linear for a list that is nearly sorted: for what is sorted every frame.</summary>
    public static void InsertionSort<T>(this List<T> list, Func<T, float> key) {
        for (int i = 1; i < list.Count; i++) {
            var item = list[i];
            float itemKey = key(item);
            int to = i;
            for (; to > 0 && key(list[to - 1]) > itemKey; to--) list[to] = list[to - 1];
            list[to] = item;
        }
    }
}
