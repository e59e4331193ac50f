namespace Lanternwood.Game;

/// <summary>One saved record for each row of a table.</summary>
public sealed class SingleDynamicGroup<R> : DynamicGroup where R : DynamicInfo, new() {
    private static readonly Lock creation = new();
    private static SingleDynamicGroup<R>? instance;

    // Last of the static fields: it notes the first values of those above.
    private static readonly bool enlisted = Statics.Enlist(typeof(SingleDynamicGroup<R>));

    private SingleDynamicGroup() : base(isSingle: true, typeof(R)) { }

    public static SingleDynamicGroup<R> Instance {
        get {
            if (instance is not null) return instance;
            lock (creation) return instance ??= new();
        }
    }

    public Dictionary<int, R> Infos { get; } = [];
    public Dictionary<string, R> StrIdInfos { get; } = [];

    /// <summary>Makes the records anew from the table and the save store.</summary>
    public void Reload<S>(string? manualSaveKeyWord = null) where S : StaticInfo, new() {
        saveKeyWord = manualSaveKeyWord ?? saveKeyWord;
        Infos.Clear();
        StrIdInfos.Clear();
        IsStrId = StaticGroup<S>.IsStrId;
        if (IsStrId) {
            foreach (var (id, row) in StaticGroup<S>.StrIdInfos) StrIdInfos.Add(id, Make(row));
        }
        else {
            foreach (var (id, row) in StaticGroup<S>.Infos) Infos.Add(id, Make(row));
        }
    }

    public R? GetInfoById(int id) => Infos.GetValueOrDefault(id);
    public R? GetInfoById(string id) => StrIdInfos.GetValueOrDefault(id);
    public void SaveInfo(int id) => GetInfoById(id)?.Save();
    public void SaveInfo(string id) => GetInfoById(id)?.Save();

    private R Make(StaticInfo row) {
        var info = new R();
        info.Init(row);
        info.DynamicInfoGroup = this;
        info.Load();
        info.KeepBinding();
        return info;
    }
}
