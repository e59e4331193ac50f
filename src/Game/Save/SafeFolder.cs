using System.Text;
using System.Text.RegularExpressions;

namespace Lanternwood.Game;

/// <summary>
/// A folder written on a background thread through a write-ahead journal. Each commit reaches the disk whole or not at all,
/// whenever the process ends, and commits keep their order. Reads see pending writes. Without a path all stays in memory.
/// </summary>
public sealed partial class SafeFolder : IDisposable {
    private sealed class Batch {
        public bool Clears;
        /// <summary>Null data deletes the file.</summary>
        public readonly Dictionary<string, byte[]?> Files = [];

        public bool IsEmpty => !Clears && Files.Count == 0;

        public void Add(Batch newer) {
            if (newer.Clears) {
                Clears = true;
                Files.Clear();
            }
            foreach (var (name, data) in newer.Files) Files[name] = data;
        }
    }

    /// <summary>The folder as it was at one moment, to be read on any thread. The writer waits until it is disposed.</summary>
    public sealed class Snapshot : IDisposable {
        private readonly SafeFolder folder;
        private readonly Batch pending = new();

        internal Snapshot(SafeFolder folder) {
            this.folder = folder;
            lock (folder.gate) {
                folder.snapshots++;
                if (folder.writing is { } writing) pending.Add(writing);
                pending.Add(folder.ready);
                pending.Add(folder.open);
            }
        }

        /// <summary>False for a file that is there and cannot be read; an absent one gives null.</summary>
        public bool TryRead(string name, out byte[]? data) {
            if (pending.Files.TryGetValue(name, out data) || pending.Clears || folder.path is null) return true;
            string file = Path.Combine(folder.path, name);
            data = ReadFile(file);
            return data is not null || !File.Exists(file);
        }

        public void Dispose() {
            lock (folder.gate) {
                folder.snapshots--;
                Monitor.PulseAll(folder.gate);
            }
        }
    }

    // The journal entry for "delete all files first"; no file can have this name.
    private const string ClearEntry = "/";
    private const int RetryMilliseconds = 50, LongestRetryMilliseconds = 2000, FlushMilliseconds = 10_000;
    private const int ReadTries = 4, FlushTries = 5;

    private readonly string? path;
    // A batch is first written here as a whole, beside the folder; a start that finds it replays it.
    private readonly string journal = "", journalDraft = "";
    private readonly object gate = new();
    private readonly Thread? writer;
    private Batch open = new(), ready = new();
    private Batch? writing;
    private int failuresInRow, waitingFlushes, snapshots;
    private bool closing;
    /// <summary>When a file was last written or deleted, or a flush began.</summary>
    private long lastProgress;

    public SafeFolder(string? path) {
        if (path is null || !TryCreateFolder(path)) return;
        this.path = path;
        journal = path + ".journal";
        journalDraft = path + ".draft";
        ReplayJournal();
        AppDomain.CurrentDomain.ProcessExit += OnProcessExit;
        writer = new Thread(WriteBatches) { IsBackground = true, Name = "Saving" };
        writer.Start();
    }

    /// <summary>Every commit is on the disk.</summary>
    public bool IsAllWritten {
        get {
            lock (gate) return writing is null && ready.IsEmpty;
        }
    }

    public void Put(string name, byte[] data) {
        lock (gate) open.Files[name] = data;
    }
    public void Delete(string name) {
        lock (gate) open.Files[name] = null;
    }
    public void Clear() {
        lock (gate) open = new Batch { Clears = true };
    }

    /// <summary>The newest data of a file; none if there is no such file or it cannot be read.</summary>
    public byte[]? Read(string name) {
        if (IsPending(name, out byte[]? data) || path is null) return data;
        return ReadFile(Path.Combine(path, name));
    }

    public bool Has(string name) {
        if (IsPending(name, out byte[]? data) || path is null) return data is not null;
        return File.Exists(Path.Combine(path, name));
    }

    public Snapshot TakeSnapshot() => new(this);

    /// <summary>Hands what was put since the last commit to the writer. Does not wait for the disk.</summary>
    public void Commit() {
        if (path is null) return;
        lock (gate) {
            if (open.IsEmpty) return;
            ready.Add(open);
            open = new Batch();
            Monitor.PulseAll(gate);
        }
    }

    /// <summary>A slow disk may take a while for thousands of files, but not for one.</summary>
    private bool StandsStill => Environment.TickCount64 - Volatile.Read(ref lastProgress) > FlushMilliseconds;

    /// <summary>Commits and waits until all is on the disk; false if the disk stands still or fails several times.</summary>
    public bool Flush() {
        Commit();
        Volatile.Write(ref lastProgress, Environment.TickCount64);
        lock (gate) {
            int mostFailures = failuresInRow + FlushTries;
            waitingFlushes++;
            Monitor.PulseAll(gate);
            while (!IsAllWritten && failuresInRow < mostFailures && !StandsStill) Monitor.Wait(gate, RetryMilliseconds);
            waitingFlushes--;
            return IsAllWritten;
        }
    }

    public void Dispose() {
        if (writer is null || closing) return;
        AppDomain.CurrentDomain.ProcessExit -= OnProcessExit;
        if (!Flush()) Log.Error($"the last changes could not be written to {path}");
        lock (gate) {
            closing = true;
            Monitor.PulseAll(gate);
        }
        writer.Join();
    }

    /// <summary>A plain name that stays inside its folder and is legal on every system.</summary>
    public static bool IsFileName(string name) => name.Length > 0 && Encoding.UTF8.GetByteCount(name) < 250 && !IllegalFileName().IsMatch(name);

    /// <summary>False, with an error line, if the folder cannot be made.</summary>
    public static bool TryCreateFolder(string folder) {
        try { return Directory.CreateDirectory(folder).Exists; }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) {
            Log.Error($"cannot create {folder}: {error.Message}");
            return false;
        }
    }

    /// <summary>None if there is no such file, and with an error line if it cannot be read.</summary>
    public static byte[]? ReadFile(string file) {
        // A virus scanner or a backup may hold the file for a moment; taking it for missing would cost the player its content.
        for (int tries = 1; ; tries++) {
            try { return File.Exists(file) ? File.ReadAllBytes(file) : null; }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException) {
                if (tries == ReadTries) {
                    Log.Error($"cannot read {file}: {error.Message}");
                    return null;
                }
                Thread.Sleep(RetryMilliseconds);
            }
        }
    }

    /// <summary>True when a change to the file has not reached the disk yet.</summary>
    private bool IsPending(string name, out byte[]? data) {
        data = null;
        lock (gate) {
            foreach (var batch in (ReadOnlySpan<Batch?>)[open, ready, writing]) {
                if (batch is not null && (batch.Files.TryGetValue(name, out data) || batch.Clears)) return true;
            }
        }
        return false;
    }

    private void OnProcessExit(object? sender, EventArgs e) => Flush();

    private void WriteBatches() {
        while (TakeBatch() is { } batch) {
            try {
                Write(batch);
                FinishBatch();
            }
            catch (Exception error) { RequeueBatch(batch, error); }
        }
    }

    /// <summary>Waits for a commit; none once the folder is closed.</summary>
    private Batch? TakeBatch() {
        lock (gate) {
            while ((ready.IsEmpty || snapshots > 0) && !closing) Monitor.Wait(gate);
            if (closing) return null;
            writing = ready;
            ready = new Batch();
            return writing;
        }
    }

    private void FinishBatch() {
        lock (gate) {
            writing = null;
            failuresInRow = 0;
            Monitor.PulseAll(gate);
        }
    }

    // A full or busy disk may recover, so the writer retries for as long as the game runs, with a growing pause.
    private void RequeueBatch(Batch batch, Exception error) {
        if (failuresInRow == 0) {
            Log.Error($"cannot write to {path}, retrying: {error.GetBaseException().Message}");
            Cache.MakeRoom();
        }
        lock (gate) {
            batch.Add(ready);
            ready = batch;
            writing = null;
            failuresInRow++;
            Monitor.PulseAll(gate);
            long retryTime = Environment.TickCount64 + Math.Min(RetryMilliseconds * failuresInRow, LongestRetryMilliseconds);
            do Monitor.Wait(gate, RetryMilliseconds);
            while (Environment.TickCount64 < retryTime && waitingFlushes == 0 && !closing);
        }
    }

    private void Write(Batch batch) {
        WriteThrough(journalDraft, SavedDataBytes.Pack(batch.Clears ? batch.Files.Prepend(new(ClearEntry, null)) : batch.Files));
        File.Move(journalDraft, journal, overwrite: true);
        Directory.CreateDirectory(path!);
        if (batch.Clears) {
            foreach (string old in Directory.GetFiles(path!)) WriteThrough(old, data: null);
        }
        // Each file waits for the disk, and disks are much faster with many waiting at once.
        Parallel.ForEach(batch.Files, file => WriteThrough(Path.Combine(path!, file.Key), file.Value));
        File.Delete(journal);
    }

    private void ReplayJournal() {
        if (ReadFile(journal) is not { } bytes) return;
        try {
            var entries = SavedDataBytes.Unpack(bytes);
            if (!entries.All(static entry => entry.Key == ClearEntry || IsFileName(entry.Key))) throw new InvalidDataException("illegal file name");
            foreach (var (name, data) in entries) {
                if (name == ClearEntry) ready.Clears = true;
                else ready.Files[name] = data;
            }
        }
        catch (InvalidDataException error) { Log.Error($"{journal} is damaged and ignored: {error.Message}"); }
    }

    /// <summary>Null data deletes the file.</summary>
    private void WriteThrough(string file, byte[]? data) {
        if (data is null) File.Delete(file);
        else {
            using var stream = new FileStream(file, FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0);
            stream.Write(data);
            stream.Flush(flushToDisk: true);
        }
        Volatile.Write(ref lastProgress, Environment.TickCount64);
    }

    [GeneratedRegex(@"[\x00-\x1F/\\:*?""<>|]|[. ]$|^(con|prn|aux|nul|com\d|lpt\d)(\.|$)", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex IllegalFileName();
}
