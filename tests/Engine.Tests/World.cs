[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Lanternwood.Engine.Tests;

/// <summary>A fresh engine for one test, without window or sound.</summary>
public abstract class World : IDisposable {
    private readonly ErrorLog errors = new();
    protected readonly List<string> Lines = [];

    protected World() {
        Loop.Init(Path.Combine(Path.GetTempPath(), "lanternwood-no-resources"));
        Log.Written += Keep;
    }

    /// <summary>Any other error line fails the test.</summary>
    protected void ExpectErrors(params string[] pieces) => errors.Expect(pieces);

    public virtual void Dispose() {
        Log.Written -= Keep;
        GC.SuppressFinalize(this);
        errors.Dispose();
    }

    private void Keep(Log.Kind kind, string text) => Lines.Add(text);

    protected static void Scene(string name, string xml = "<Scene/>") {
        Scenes.Define(name, Template.FromText(xml, name));
        Scenes.Load(name);
        Loop.Frame(0);
    }
}
