namespace Lanternwood.Game;

/// <summary>
/// The saved outbox of tracking messages. Batches are taken from the buffer; what does not fit there waits in numbered files
/// in the save's folder, which are no keys of it and so stay out of the cloud save.
/// </summary>
public static class CorvaneRequestSaver {
    private const int oneFileMaxCount = 80, maxFileCount = 100;
    private const char splitChar = '\u0001';

    private static readonly AutoSaveList<string> lastBufferList = new("_CRS_LBL", []);
    /// <summary>The oldest file, and the one being written.</summary>
    private static readonly AutoSaveValue<int> lastReadFileIndex = new("_CRS_LRFI"), lastWriteFileIndex = new("_CRS_LWFI");
    private static readonly AutoSaveValue<int> lastWriteFilePushCount = new("_CRS_LWFIPC");

    public static List<string> LastBufferList => lastBufferList.Value;
    public static int BuffListCount => LastBufferList.Count;

    /// <summary>Nothing to do: the saved values are read when first needed.</summary>
    public static void Init() { }

    public static void ReloadNeededSave() {
        lastReadFileIndex.Value = 0;
        lastWriteFileIndex.Value = 0;
        lastWriteFilePushCount.Value = 0;
        lastBufferList.Value = [];
    }

    /// <summary>A full outbox drops the message.</summary>
    public static void PostText(string text) {
        if (BuffListCount < oneFileMaxCount) {
            LastBufferList.Add(text);
            lastBufferList.Save();
            return;
        }
        if (lastWriteFilePushCount >= oneFileMaxCount) {
            if (LeftExtraFilesCount() >= maxFileCount) return;
            lastWriteFileIndex.Value++;
            lastWriteFilePushCount.Value = 0;
        }
        string file = FileName(lastWriteFileIndex);
        DataCoder.WriteStringToFile(DataCoder.GetStringFromFile(file) + text + splitChar, file);
        lastWriteFilePushCount.Value++;
    }

    /// <summary>Moves the oldest file into the buffer, if that is less than half full.</summary>
    public static void TryToInjectionFileToBuffer() {
        if (BuffListCount >= oneFileMaxCount / 2 || LeftExtraFilesCount() == 0) return;
        string file = FileName(lastReadFileIndex);
        if (DataCoder.GetStringFromFile(file) is { Length: > 0 } messages) {
            LastBufferList.AddRange(messages.Split(splitChar, StringSplitOptions.RemoveEmptyEntries));
            lastBufferList.Save();
        }
        DataCoder.RemoveFile(file);
        if (lastReadFileIndex.Value < lastWriteFileIndex.Value) lastReadFileIndex.Value++;
        else lastWriteFilePushCount.Value = 0;
    }

    public static void RemoveFrontRange(int count) {
        count = Math.Min(count, BuffListCount);
        if (count == 0) return;
        LastBufferList.RemoveRange(0, count);
        lastBufferList.Save();
    }

    public static int LeftExtraFilesCount() {
        int olderFiles = lastWriteFileIndex.Value - lastReadFileIndex.Value;
        return olderFiles == 0 && lastWriteFilePushCount.Value == 0 ? 0 : olderFiles + 1;
    }

    private static string FileName(int index) => $"_CRS{index}";
}
