using System.Text.Json;

namespace Lanternwood.Game;

/// <summary>A saved state that belongs to a row of a table. Changes are written by <see cref="Save"/> only.</summary>
public abstract class DynamicInfo : ICloneable {
    [NonSerialized] public StaticInfo? BaseStaticInfo;
    [Saved] internal int __intId;
    [Saved] internal string? __stringId;
    /// <summary>The id of the row, a whole number or a text.</summary>
    [NonSerialized] public object? id;
    /// <summary>0 outside of a group of many.</summary>
    public int uuid;
    [NonSerialized] public DynamicGroup? DynamicInfoGroup;

    public int Id {
        get => (int)id!;
        set {
            id = value;
            __intId = value;
            __stringId = null;
        }
    }

    public string IdStr {
        get => (string)id!;
        set {
            id = value;
            __stringId = value;
            __intId = 0;
        }
    }

    /// <summary>Binds the record to a row, or to the row of an id.</summary>
    public virtual bool Init(object? staticInfoOrId) => Init();

    /// <summary>Sets the state a record begins with.</summary>
    public virtual bool Init() => true;

    /// <summary>Overwrites the saved id with that of the row the record is bound to.</summary>
    internal void KeepBinding() {
        if (id is string name) IdStr = name;
        else if (id is int number) Id = number;
    }

    public bool Save() {
        if (DynamicInfoGroup is null || id is null || !MethodForSave(out string? text)) return false;
        DataCoder.SaveValue(DynamicInfoGroup.GetSaveFullKey(this), text);
        return true;
    }

    public bool Load() => DynamicInfoGroup is not null && id is not null &&
        DataCoder.LoadValue<string>(DynamicInfoGroup.GetSaveFullKey(this), out string? text) && MethodForLoad(text);

    public void RemoveSaveFile() {
        if (DynamicInfoGroup is not null && id is not null) DataCoder.RemoveKey(DynamicInfoGroup.GetSaveFullKey(this));
    }

    protected virtual bool MethodForSave([NotNullWhen(true)] out string? text) {
        text = null;
        try { text = Records.ToText(this); }
        catch (Exception error) { Log.Exception(error, $"{GetType().Name} {id}"); }
        return text is not null;
    }

    public virtual bool MethodForLoad(string text) {
        try {
            Records.Overwrite(this, text);
            return true;
        }
        catch (JsonException error) {
            Log.Error($"the saved {GetType().Name} {id} is damaged: {error.Message}");
            return false;
        }
    }

    /// <summary>A copy that belongs to no group.</summary>
    public virtual object Clone() {
        var copy = (DynamicInfo)MemberwiseClone();
        copy.uuid = 0;
        copy.DynamicInfoGroup = null;
        return copy;
    }

    public virtual void Refresh() { }
}
