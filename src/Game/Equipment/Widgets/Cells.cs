namespace Lanternwood.Game;

/// <summary>Fills the container of a list with as many cells as it needs, reusing those it has.</summary>
internal static class Cells {
    /// <summary>New cells are made from a template, spare ones hidden.</summary>
    public static List<EquipPackageItem> Show(Node container, Template template, EquipListKind kind, List<EquipData> pieces, Action<int> tapped) {
        while (container.Children.Count < pieces.Count) template.Make(container);
        for (int i = 0; i < container.Children.Count; i++) container.Children[i].Active = i < pieces.Count;
        return Fill(container, kind, pieces, tapped);
    }

    /// <summary>New cells come from the pool, and spare ones go back to it by way of another parent.</summary>
    public static void TakeFromPool(Node container, string poolName, int count, Node spareParent) {
        var pool = ObjectPool.GetInstance();
        for (int i = container.Children.Count; i < count; i++) pool.GetObj(poolName, default, Quaternion.Identity, container);
        for (int i = container.Children.Count - 1; i >= count; i--) {
            var spare = container.Children[i];
            spare.SetParent(spareParent, keepWorld: false);
            pool.RecycleObj(spare);
        }
    }

    /// <summary>Shows the pieces in the container's first cells.</summary>
    public static List<EquipPackageItem> Fill(Node container, EquipListKind kind, List<EquipData> pieces, Action<int> tapped) => [
        .. pieces.Select((piece, index) => {
            var cell = container.Children[index].Get<EquipPackageItem>()!;
            cell.Init(kind, piece, canSelect: true, index, () => tapped(index));
            return cell;
        }),
    ];
}
