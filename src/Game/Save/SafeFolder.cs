namespace Lanternwood.Game;

/// <summary>
/// A folder that is written behind the game's back. What was put until a commit reaches the disk whole or not at all, whenever
/// the process ends, and one commit after the other. Reads see what was put, written or not. Without a path all stays in memory.
/// </summary>
public sealed class SafeFolder : IDisposable {
    private sealed class Batch {
        public bool Clears;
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

    // No file can have this name, so it is free to say "everything that was there before".
    private const string Everything = "/";

    private readonly string? path;
    // The batch being written lies here as a whole first, beside the folder; a start that finds it takes the work up again.
    private readonly string journal = "", journalDraft = "";
    private readonly object gate = new();
    private readonly Thread? writer;
    private Batch open = new(), ready = new();
    private Batch? writing;
    private bool closing;

    public SafeFolder(string? path) {
        this.path = path;
        if (path is null) return;
        journal = path + ".journal";
        journalDraft = path + ".draft";
        Directory.CreateDirectory(path);
        TakeUpLastRun();
        AppDomain.CurrentDomain.ProcessExit += OnProcessExit;
        writer = new Thread(WriteBatches) { IsBackground = true, Name = "Saving" };
        writer.Start();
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
    public byte[]? Read(string name) => IsPending(name, out byte[]? data) || path is null ? data : ReadFile(Path.Combine(path, name));

    public bool Has(string name) => IsPending(name, out byte[]? data) || path is null ? data is not null : File.Exists(Path.Combine(path, name));

    /// <summary>True when the disk does not tell the truth about a file yet.</summary>
    private bool IsPending(string name, out byte[]? data) {
        data = null;
        lock (gate) {
            foreach (var batch in (ReadOnlySpan<Batch?>)[open, ready, writing])
                if (batch is not null && (batch.Files.TryGetValue(name, out data) || batch.Clears)) return true;
        }
        return false;
    }

    private static byte[]? ReadFile(string file) {
        // A virus scanner or a backup may hold the file for a moment; taking it for missing would cost the player its content.
        for (int tries = 0; ; tries++) {
            try { return File.Exists(file) ? File.ReadAllBytes(file) : null; }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException) {
                if (tries == 3) {
                    Log.Error($"cannot read {file}: {error.Message}");
                    return null;
                }
                Thread.Sleep(50);
            }
        }
    }

    /// <summary>Hands over what was put since the last commit. Costs the caller no disk time.</summary>
    public void Commit() {
        if (path is null) return;
        lock (gate) {
            if (open.IsEmpty) return;
            ready.Add(open);
            open = new Batch();
            Monitor.PulseAll(gate);
        }
    }

    /// <summary>Commits and waits until all is on the disk; false if that takes longer than allowed.</summary>
    public bool Flush(float seconds = 10) {
        Commit();
        long end = Environment.TickCount64 + (long)(seconds * 1000);
        lock (gate) {
            while (writing is not null || !ready.IsEmpty) {
                long left = end - Environment.TickCount64;
                if (left <= 0 || !Monitor.Wait(gate, (int)left)) return false;
            }
        }
        return true;
    }

    public void Dispose() {
        if (writer is null || closing) return;
        AppDomain.CurrentDomain.ProcessExit -= OnProcessExit;
        if (!Flush()) Log.Error($"the last changes did not fit into {path}");
        lock (gate) {
            closing = true;
            Monitor.PulseAll(gate);
        }
        writer.Join();
    }

    private void OnProcessExit(object? sender, EventArgs e) => Flush();

    private void WriteBatches() {
        int failures = 0;
        while (true) {
            lock (gate) {
                while (ready.IsEmpty && !closing) Monitor.Wait(gate);
                if (closing) return;
                (writing, ready) = (ready, new Batch());
            }
            Exception? failure = null;
            try { Write(writing); }
            catch (Exception error) { failure = error; }
            lock (gate) {
                if (failure is not null) {
                    writing.Add(ready);
                    ready = writing;
                }
                writing = null;
                Monitor.PulseAll(gate);
            }
            if (failure is null) {
                failures = 0;
                continue;
            }
            // A full or busy disk may come back: nothing is given up while the game runs.
            if (failures++ == 0) Log.Error($"cannot write to {path}, trying on: {failure.GetBaseException().Message}");
            Thread.Sleep(Math.Min(50 * failures, 2000));
        }
    }

    private void Write(Batch batch) {
        WriteThrough(journalDraft, SavedDataBytes.Pack(batch.Clears ? batch.Files.Prepend(new(Everything, null)) : batch.Files));
        File.Move(journalDraft, journal, true);
        Directory.CreateDirectory(path!);
        if (batch.Clears) {
            foreach (string old in Directory.GetFiles(path!)) File.Delete(old);
        }
        // Each file waits for the disk, and disks are much faster with many waiting at once.
        Parallel.ForEach(batch.Files, file => {
            string target = Path.Combine(path!, file.Key);
            if (file.Value is null) File.Delete(target);
            else WriteThrough(target, file.Value);
        });
        File.Delete(journal);
    }

    private void TakeUpLastRun() {
        if (ReadFile(journal) is not { } bytes) return;
        try {
            foreach (var (name, data) in SavedDataBytes.Unpack(bytes)) {
                if (name == Everything) ready.Clears = true;
                else ready.Files[name] = data;
            }
        }
        catch (InvalidDataException error) { Log.Error($"{journal}: {error.Message}"); }
    }

    private static void WriteThrough(string file, byte[] data) {
        using var to = new FileStream(file, FileMode.Create, FileAccess.Write, FileShare.Read, 0);
        to.Write(data);
        to.Flush(true);
    }
}
