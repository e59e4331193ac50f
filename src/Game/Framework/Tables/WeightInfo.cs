namespace Lanternwood.Game;

/// <summary>Something drawn by weight: one of weight 2 comes twice as often as one of weight 1.</summary>
public class WeightInfo {
    /// <summary>Always the last part of a cell.</summary>
    [Ordinal(999)] public int weight;

    /// <summary>None if there is nothing to draw.</summary>
    public static T? GetRandomInfo<T>(IEnumerable<T> infos, bool deleteFromInfosWhenFind = false) where T : WeightInfo {
        int sum = infos.Sum(i => i.weight);
        if (sum <= 0) return null;
        int left = Rng.Game.Through(1, sum);
        var pick = infos.First(info => {
            left -= info.weight;
            return left <= 0;
        });
        if (deleteFromInfosWhenFind) (infos as ICollection<T>)?.Remove(pick);
        return pick;
    }
}
