namespace Lanternwood.Engine.Tests;

/// <summary>Keeps the error lines of one test. Those that the test did not expect make it fail.</summary>
public sealed class ErrorLog : IDisposable {
    private readonly List<string> errors = [], expected = [];

    public ErrorLog() => Log.Written += Keep;

    /// <summary>Error lines that contain one of these pieces belong to the test, before or after this call.</summary>
    public void Expect(params string[] pieces) => expected.AddRange(pieces);

    private void Keep(Log.Kind kind, string text) {
        if (kind != Log.Kind.Error) return;
        lock (errors) errors.Add(text);
    }

    public void Dispose() {
        Log.Written -= Keep;
        var unexpected = errors.Where(error => !expected.Exists(error.Contains)).Distinct().ToList();
        Assert.True(unexpected.Count == 0, $"unexpected error lines (see ExpectErrors):\n{string.Join('\n', unexpected.Take(10))}");
    }
}
