namespace Lanternwood.Game;

/// <summary>A value bound to a save key: read when first needed, written at every assignment.</summary>
public class AutoSaveValue<TValue>(string key, TValue defaultValue = default!) {
    private TValue _value = defaultValue;
    private bool _hasInit;

    /// <summary>Off for a value that changes all the time; its owner then calls <see cref="Save"/>.</summary>
    public bool isAutoSave = true;

    public string Key { get; } = key;

    public TValue Value {
        get {
            AutoLoad(isForceLoad: false);
            return _value;
        }
        set {
            _value = value;
            _hasInit = true;
            if (isAutoSave) Save();
        }
    }

    public static implicit operator TValue(AutoSaveValue<TValue> bound) => bound.Value;

    /// <summary>Saving null removes the key.</summary>
    public void Save() {
        AutoLoad(isForceLoad: false);
        if (_value is null) DataCoder.RemoveKey(Key);
        else DataCoder.SaveValue(Key, _value);
        WatchContent();
    }

    /// <summary>Reads the store, a second time only if forced. What is not saved stays as it is.</summary>
    public void AutoLoad(bool isForceLoad) {
        if (_hasInit && !isForceLoad) return;
        if (DataCoder.LoadValue<TValue>(Key, out var saved)) _value = saved;
        _hasInit = true;
        WatchContent();
    }

    /// <summary>A collection or record can change without an assignment.</summary>
    private void WatchContent() {
        if (!typeof(TValue).IsValueType && typeof(TValue) != typeof(string)) DataCoder.WatchForUnsavedChanges(Key, () => _value);
    }

    /// <summary>The saved value, or the default if there is none.</summary>
    public void Reload(TValue defaultValue) {
        _value = defaultValue;
        AutoLoad(isForceLoad: true);
    }

    public override string ToString() => Value?.ToString() ?? "";
}
