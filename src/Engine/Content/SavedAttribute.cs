namespace Lanternwood.Engine;

/// <summary>Makes a field that is not public part of its record's text all the same.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SavedAttribute : Attribute;

/// <summary>For records that keep their state in another form than the one they are written in.</summary>
public interface IRecordHooks {
    void OnBeforeWrite();
    void OnAfterRead();
}
