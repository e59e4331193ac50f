namespace Lanternwood.Game;

/// <summary>Any number of saved records, each under a uuid that no record of any group has had before.</summary>
public sealed class MultiDynamicGroup<R> : DynamicGroup where R : DynamicInfo, new() {
    private static readonly Lock creation = new();
    private static MultiDynamicGroup<R>? instance;

    // Last of the static fields: it notes the first values of those above.
    private static readonly bool enlisted = Statics.Enlist(typeof(MultiDynamicGroup<R>));

    private MultiDynamicGroup() : base(isSingle: false, typeof(R)) { }

    public static MultiDynamicGroup<R> Instance {
        get {
            if (instance is not null) return instance;
            lock (creation) return instance ??= new();
        }
    }

    /// <summary>The records by uuid, oldest first.</summary>
    public OrderedDictionary<int, R> Infos { get; } = [];

    /// <summary>Records whose rows are not in the tables now. They stay listed: after a failed download of newer tables the rows come back.</summary>
    private readonly List<int> rowless = [];

    private string IndexKey => "-MD" + saveKeyWord;
    private string RecordKeyPrefix => IndexKey + "-";

    /// <summary>Reads the records anew. One whose row has left the table is left out, but stays saved.</summary>
    public void Reload<S>(string? manualSaveKeyWord = null) where S : StaticInfo, new() {
        saveKeyWord = manualSaveKeyWord ?? saveKeyWord;
        Infos.Clear();
        rowless.Clear();
        int[] uuids = LoadIndexes();
        if (uuids.Length == 0) return;
        // A lost counter must not give a new record the place of an old one.
        globalUuid = Math.Max(globalUuid, uuids.Max());
        IsStrId = StaticGroup<S>.IsStrId;
        foreach (int uuid in uuids) {
            if (!DataCoder.LoadValue<string>(RecordKeyPrefix + uuid, out string? text)) continue;
            ToleranceJsonData saved = Json.Parse(text);
            if (saved.HasError) {
                Log.Error($"the saved {typeof(R).Name} {uuid} is damaged");
                continue;
            }
            var info = new R();
            if (!info.Init(IsStrId ? saved["__stringId"].AsString : saved["__intId"].AsInt)) {
                rowless.Add(uuid);
                continue;
            }
            info.DynamicInfoGroup = this;
            info.MethodForLoad(text);
            info.KeepBinding();
            info.uuid = uuid;
            Infos[uuid] = info;
        }
    }

    /// <summary>Saves which records there are, and the last uuid.</summary>
    public void SaveIndexes() {
        SaveGlobalUuid();
        DataCoder.SaveValue<int[]>(IndexKey, [.. Infos.Keys.Concat(rowless).Order()]);
    }

    /// <summary>The uuids of the saved records. Where their list is lost or damaged, the records' own keys tell.</summary>
    public int[] LoadIndexes() {
        int[] listed = DataCoder.LoadValue<int[]>(IndexKey) ?? [];
        if (DataCoder.IsWhole(IndexKey) && Array.TrueForAll(listed, uuid => DataCoder.HasKey(RecordKeyPrefix + uuid))) return listed;
        int[] found = [.. FindSavedUuids().Order()];
        if (listed.Length + found.Length > 0) Log.Error($"the list of the saved {typeof(R).Name} is damaged; {found.Length} were found without it");
        return found;
    }

    /// <summary>The record's new uuid; 0 if it belongs to a group already.</summary>
    public int AddInfo(R info, bool saveIndexes = true) {
        if (info.DynamicInfoGroup is not null) return 0;
        globalUuid++;
        info.uuid = globalUuid;
        info.DynamicInfoGroup = this;
        Infos.Add(info.uuid, info);
        info.Save();
        if (saveIndexes) SaveIndexes();
        return info.uuid;
    }

    public int[] AddDefaultInfo(object staticInfoId, int count = 1, bool saveIndexes = true) {
        int[] uuids = new int[count];
        for (int i = 0; i < count; i++) {
            var info = new R();
            info.Init(staticInfoId);
            uuids[i] = AddInfo(info, saveIndexes: false);
        }
        if (saveIndexes) SaveIndexes();
        return uuids;
    }

    public bool RemoveInfo(int uuid, bool saveIndexes = true) {
        if (!Infos.Remove(uuid, out var info)) return false;
        info.RemoveSaveFile();
        info.DynamicInfoGroup = null;
        info.uuid = 0;
        if (saveIndexes) SaveIndexes();
        return true;
    }

    public bool RemoveInfo(R info, bool saveIndexes = true) => info.DynamicInfoGroup is not null && RemoveInfo(info.uuid, saveIndexes);

    public void ClearInfos() {
        foreach (var info in Infos.Values) info.RemoveSaveFile();
        foreach (int uuid in rowless) DataCoder.RemoveKey(RecordKeyPrefix + uuid);
        Infos.Clear();
        rowless.Clear();
        SaveIndexes();
    }

    public R? GetInfoByUuid(int uuid) => Infos.GetValueOrDefault(uuid);
    public IEnumerable<R> GetInfosById(object id) => Infos.Values.Where(info => id.Equals(info.id));
    public R? GetInfoById(object id) => GetInfosById(id).FirstOrDefault();
    public void SaveInfo(int uuid) => GetInfoByUuid(uuid)?.Save();

    private IEnumerable<int> FindSavedUuids() {
        string prefix = RecordKeyPrefix;
        return DataCoder.GetAllKeys()
            .Where(key => key.StartsWith(prefix, StringComparison.Ordinal))
            .Select(key => key[prefix.Length..].TryParseTo<int>())
            .Where(static uuid => uuid > 0);
    }
}
