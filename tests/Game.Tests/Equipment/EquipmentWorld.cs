using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

/// <summary>The main menu of a player without equipment.</summary>
public abstract class EquipmentWorld : ProfileWorld {
    protected EquipmentWorld() => Enter(Stage.Menu);

    protected static EquipManager Manager => EquipManager.instance;
    protected static List<EquipData> Pieces => [.. MultiDynamicGroup<EquipData>.Instance.Infos.Values];

    /// <summary>What a piece adds at a level, whatever the table is tuned to.</summary>
    protected static int Worth(int id, int level = 1) => (int)(EquipInfo.Of(id)!.attribute * (level * 0.2f + 1));

    protected static void SetAccountLevel(int level) {
        Profile.AccountInfo.Value.accountLv = level;
        Profile.AccountInfo.Save();
    }
    protected static (int Type, int Id, int Num)[] Triples(IEnumerable<BoxUnit> units) => [.. units.Select(static u => ((int)u.type, u.id, u.num))];

    protected static EntryData Entry(EquipEffect effect, int flat = 0, float rate = 0) {
        var entry = new EntryData { effect_i = flat, effect_f = rate };
        entry.Init(StaticGroup<EntryInfo>.Infos.Values.First(row => row.type == effect));
        return entry;
    }
}
