namespace Lanternwood.Engine;

/// <summary>For records that keep their state in another form than the one they are written in.</summary>
public interface IRecordHooks {
    void OnBeforeWrite();
    void OnAfterRead();
}
