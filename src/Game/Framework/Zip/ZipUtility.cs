using ICSharpCode.SharpZipLib.Checksum;
using ICSharpCode.SharpZipLib.Zip;
using ZipArchive = ICSharpCode.SharpZipLib.Zip.ZipFile;

namespace Lanternwood.Game;

/// <summary>Packs files and folders into a zip archive and unpacks one, with a password if there is one, on the calling thread.</summary>
public static class ZipUtility {
    private const int CompressionLevel = 6;

    public class UnzipCallback {
        /// <summary>False leaves the entry out.</summary>
        public virtual bool OnPreUnzip(ZipEntry entry) => true;
        public virtual void OnPostUnzip(ZipEntry entry) { }
        public virtual void OnFinished(bool result) { }
    }

    public class ZipCallback {
        /// <summary>False leaves the entry out, a folder with all that is in it.</summary>
        public virtual bool OnPreZip(ZipEntry entry) => true;
        public virtual void OnPostZip(ZipEntry entry) { }
        public virtual void OnFinished(bool result) { }
    }

    public static bool UnzipFile(string filePath, string outputPath, string? password = null, UnzipCallback? callback = null) {
        if (string.IsNullOrEmpty(filePath) || string.IsNullOrEmpty(outputPath)) return Finish(false, callback);
        try {
            using var file = File.OpenRead(filePath);
            return UnzipFile(file, outputPath, password, callback);
        }
        catch (Exception error) {
            Log.Error("[ZipUtility.UnzipFile]: " + error);
            return Finish(false, callback);
        }
    }

    public static bool UnzipFile(byte[]? fileBytes, string outputPath, string? password = null, UnzipCallback? callback = null) =>
        fileBytes is null ? Finish(false, callback) : UnzipFile(new MemoryStream(fileBytes), outputPath, password, callback);

    public static bool UnzipFile(Stream? stream, string outputPath, string? password = null, UnzipCallback? callback = null) {
        if (stream is null || string.IsNullOrEmpty(outputPath)) return Finish(false, callback);
        string folder = Path.GetFullPath(outputPath);
        Directory.CreateDirectory(folder);
        try {
            using var archive = new ZipArchive(stream.CanSeek ? stream : ReadIntoMemory(stream)) {
                Password = string.IsNullOrEmpty(password) ? null : password,
            };
            foreach (ZipEntry entry in archive) {
                if (entry.Name.Length == 0 || callback?.OnPreUnzip(entry) == false) continue;
                string path = PathInside(folder, entry.Name);
                if (entry.IsDirectory) {
                    Directory.CreateDirectory(path);
                    continue;
                }
                Unpack(archive, entry, path);
                callback?.OnPostUnzip(entry);
            }
        }
        catch (Exception error) {
            Log.Error("[ZipUtility.UnzipFile]: " + (stream is FileStream file ? file.Name + ": " : "") + error);
            return Finish(false, callback);
        }
        return Finish(true, callback);
    }

    private static MemoryStream ReadIntoMemory(Stream stream) {
        var copy = new MemoryStream();
        stream.CopyTo(copy);
        return copy;
    }

    private static void Unpack(ZipArchive archive, ZipEntry entry, string path) {
        var sum = new Crc32();
        using (var from = archive.GetInputStream(entry))
        using (var file = File.Create(path)) {
            var block = new byte[8192];
            for (int count = from.Read(block); count > 0; count = from.Read(block)) {
                file.Write(block, 0, count);
                sum.Update(new ArraySegment<byte>(block, 0, count));
            }
        }
        // The reader itself lets one wrong password in 256 pass.
        if (sum.Value != entry.Crc) throw new InvalidDataException($"'{entry.Name}' is damaged, or the password is wrong");
    }

    public static bool Zip(IEnumerable<string>? paths, string outputPath, string? password = null, ZipCallback? callback = null) {
        if (paths is null || string.IsNullOrEmpty(outputPath)) return Finish(false, callback);
        using (var archive = new ZipOutputStream(File.Create(outputPath))) {
            archive.SetLevel(CompressionLevel);
            if (!string.IsNullOrEmpty(password)) archive.Password = password;
            foreach (string path in paths) {
                bool packed = Directory.Exists(path)
                    ? ZipDirectory(path, "", archive, callback)
                    : File.Exists(path) && ZipFile(path, "", archive, callback);
                if (!packed) return Finish(false, callback);
            }
        }
        return Finish(true, callback);
    }

    private static bool ZipFile(string path, string parent, ZipOutputStream archive, ZipCallback? callback) {
        try {
            var entry = new ZipEntry(Join(parent, Path.GetFileName(path))) { DateTime = DateTime.Now };
            if (callback?.OnPreZip(entry) == false) return true;
            var bytes = File.ReadAllBytes(path);
            entry.Size = bytes.Length;
            archive.PutNextEntry(entry);
            archive.Write(bytes);
            archive.CloseEntry();
            callback?.OnPostZip(entry);
            return true;
        }
        catch (Exception error) {
            Log.Error("[ZipUtility.ZipFile]: " + error);
            return false;
        }
    }

    private static bool ZipDirectory(string path, string parent, ZipOutputStream archive, ZipCallback? callback) {
        try {
            string name = Join(parent, new DirectoryInfo(path).Name);
            var entry = new ZipEntry(name + "/") { DateTime = DateTime.Now, Size = 0 };
            if (callback?.OnPreZip(entry) == false) return true;
            archive.PutNextEntry(entry);
            archive.CloseEntry();
            // A file that cannot be read is left out; a folder that cannot, ends the packing.
            foreach (string file in Directory.GetFiles(path)) ZipFile(file, name, archive, callback);
            foreach (string folder in Directory.GetDirectories(path)) {
                if (!ZipDirectory(folder, name, archive, callback)) return false;
            }
            callback?.OnPostZip(entry);
            return true;
        }
        catch (Exception error) {
            Log.Error("[ZipUtility.ZipDirectory]: " + error);
            return false;
        }
    }

    private static string Join(string parent, string name) => parent.Length > 0 ? parent + "/" + name : name;

    // An archive from outside must not write anywhere but into its own folder.
    private static string PathInside(string folder, string name) {
        string path = Path.GetFullPath(Path.Combine(folder, name));
        string inside = Path.EndsInDirectorySeparator(folder) ? folder : folder + Path.DirectorySeparatorChar;
        return path.StartsWith(inside, StringComparison.Ordinal)
            ? path
            : throw new InvalidDataException($"'{name}' lies outside the archive's folder");
    }

    private static bool Finish(bool result, UnzipCallback? callback) {
        callback?.OnFinished(result);
        return result;
    }

    private static bool Finish(bool result, ZipCallback? callback) {
        callback?.OnFinished(result);
        return result;
    }
}
