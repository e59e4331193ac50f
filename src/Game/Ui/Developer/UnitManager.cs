namespace Lanternwood.Game;

/// <summary>Scatters 200 figures, as a load for the renderer.</summary>
public sealed class UnitManager : Component {
    private const float GenRange = 50;
    private const int Count = 200;

    public static UnitManager? Instance { get => field.OrNone(); private set; }

    private readonly List<Node> mUnitList = [];

    public IReadOnlyList<Node> UnitList => mUnitList;

    protected override void OnCreated() => Instance = this;

    protected override void OnStart() {
        for (int i = 0; i < Count; i++) {
            var unit = Templates.Load(i % 2 == 0 ? "Female" : "Male")!.Make();
            unit.Position = new(Rng.Looks.Range(-GenRange, GenRange), 0, Rng.Looks.Range(-GenRange, GenRange));
            mUnitList.Add(unit);
        }
    }
}
