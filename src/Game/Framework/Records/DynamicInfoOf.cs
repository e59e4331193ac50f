namespace Lanternwood.Game;

/// <summary>A saved state that belongs to a row of the table of <typeparamref name="T"/>.</summary>
public abstract class DynamicInfo<T> : DynamicInfo where T : StaticInfo, new() {
    protected DynamicInfo() { }
    protected DynamicInfo(object? staticInfoOrId) => Init(staticInfoOrId);

    public T StaticInfo => (T)BaseStaticInfo!;

    public override bool Init(object? staticInfoOrId) {
        var row = staticInfoOrId switch {
            T given => given,
            int number => StaticGroup<T>.GetStaticInfoById(number),
            string text => StaticGroup<T>.GetStaticInfoById(text),
            _ => null,
        };
        if (row is null) {
            Log.Error($"Can not create DynamicInfo from {staticInfoOrId ?? "null"}");
            return false;
        }
        BaseStaticInfo = row;
        id = row.id;
        KeepBinding();
        return Init();
    }
}
