using System.Text.RegularExpressions;
using Lanternwood.Pack;
using Lanternwood.Services;

const string Usage = """
    From the repository's root; STATE is the services' state folder:
      dotnet run --project tools/Pack STATE tables MAJOR.MINOR [RESOURCES]
      dotnet run --project tools/Pack STATE app VERSION FILE NOTE [PERCENT]
    VERSION is three single digits, as 1.1.0: games compare versions by their digits alone, so 1.0.10 would be newer than 1.1.0.
    """;
try {
    var release = args switch {
        [var state, "tables", var version, .. { Length: <= 1 } rest] when Regex.IsMatch(version, @"\A[0-9]+\.[0-9]+\z") =>
            PublishTables(Open(state), version, rest.FirstOrDefault("resources")),
        [var state, "app", var version, var file, { Length: > 0 } note, .. { Length: <= 1 } rest] when Regex.IsMatch(version, @"\A[0-9]\.[0-9]\.[0-9][A-Za-z]*\z") =>
            PublishApp(Open(state), version, file, note, rest.FirstOrDefault("100")),
        _ => Fail(Usage),
    };
    if (release is null) return 2;
    Console.WriteLine($"published {release.FileName} with the signature {release.Signature}");
    return 0;
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException) {
    Console.Error.WriteLine(error.Message);
    return 1;
}

static ServiceContext Open(string state) => new(state, offersFolder: "", static () => DateTimeOffset.Now);

static Release? PublishTables(ServiceContext services, string version, string resources) {
    if (!Directory.Exists(Path.Combine(resources, "table"))) return Fail($"there are no tables in '{resources}'");
    return new ReleaseStore(services).PublishTables(version, TablePackage.Pack(resources, version, services.Keys.PackagePassword));
}

static Release? PublishApp(ServiceContext services, string version, string file, string note, string share) {
    if (!File.Exists(file)) return Fail($"there is no file '{file}'");
    if (!int.TryParse(share, out int percent) || percent is < 0 or > 100) return Fail($"'{share}' is no percentage");
    return new ReleaseStore(services).PublishApp(version, File.ReadAllBytes(file), note, percent);
}

static Release? Fail(string message) {
    Console.Error.WriteLine(message);
    return null;
}
