namespace Lanternwood.Game;

/// <summary>
/// A row of the buff table; its id is the <see cref="AdditionType"/>. Its <see cref="type"/> and <see cref="round"/> have no effect.
/// </summary>
[Table("table/table_buff")]
public sealed class BuffInfo : StaticInfo {
    public int type;
    /// <summary>1: as a curse of the run it is laid on every enemy.</summary>
    public int target;
    public int effect;
    public float basis;
    public int round;
    /// <summary>0: never drawn as a curse. Else the endless level it may come from.</summary>
    public int isOpen;
    /// <summary>Whoever carries one of these cannot get this one.</summary>
    public List<AdditionType> mutex = [];
    public ParticlePosType effectPos;
    /// <summary>The fighter's width that the effect was made for.</summary>
    public float size;

    public static BuffInfo? Of(AdditionType type) => StaticGroup<BuffInfo>.GetStaticInfoById((int)type);

    public override bool OnFieldLoadProgress(FieldLoadProgressInfo progressInfo) {
        if (progressInfo.IsFinished) {
            basis /= 1000;
            size /= 1000;
        }
        else if (progressInfo.TableKey == nameof(mutex)) {
            string[] ids = progressInfo.TableValue == "-" ? [] : progressInfo.TableValue.Split('|', StringSplitOptions.RemoveEmptyEntries);
            mutex = [.. ids.Select(static id => (AdditionType)id.ParseTo<int>())];
            return true;
        }
        return false;
    }
}
