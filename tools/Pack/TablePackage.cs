using System.Text;
using System.Text.RegularExpressions;
using Lanternwood.Game;

namespace Lanternwood.Pack;

/// <summary>Makes the package that replaces a game's tables, attack scripts and texts.</summary>
public static partial class TablePackage {
    /// <summary>A zip with a password: the version file in the clear, everything else scrambled. Country folders keep their places.</summary>
    public static byte[] Pack(string resources, string version, string password) {
        string work = Directory.CreateTempSubdirectory("lanternwood-pack-").FullName;
        try {
            string root = Directory.CreateDirectory(Path.Combine(work, "root")).FullName;
            Scramble(Path.Combine(resources, "table"), root, "*.json");
            Scramble(Path.Combine(resources, "table"), root, "SkillConfig.txt");
            Scramble(Path.Combine(resources, "text"), root, "*.json");
            File.WriteAllText(Path.Combine(root, "TableVersion.txt"), VersionFile(resources, version));
            string archive = Path.Combine(work, "package");
            if (!ZipUtility.Zip(Directory.GetFileSystemEntries(root), archive, password)) throw new IOException("the archive cannot be written");
            return File.ReadAllBytes(archive);
        }
        finally { Directory.Delete(work, recursive: true); }
    }

    private static void Scramble(string from, string to, string pattern) {
        if (!Directory.Exists(from)) return;
        foreach (string file in Directory.GetFiles(from, pattern, SearchOption.AllDirectories)) {
            // The game skips line feeds when it reads, so lines have to end with carriage returns.
            byte[] text = Encoding.UTF8.GetBytes(File.ReadAllText(file).Replace("\r\n", "\r").Replace('\n', '\r'));
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.WriteAllBytes(copy, [.. text.Select(DataCoder.EncodeChar)]);
        }
    }

    /// <summary>The folder's own version file, for its country groups, with the new version in it.</summary>
    private static string VersionFile(string resources, string version) {
        string file = Path.Combine(resources, "table", "TableVersion.ini");
        return VersionLine().Replace(File.Exists(file) ? File.ReadAllText(file) : "[Version]\nVersion=\n", "Version=" + version);
    }

    [GeneratedRegex(@"^Version=[^\r\n]*", RegexOptions.Multiline)]
    private static partial Regex VersionLine();
}
