using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Lanternwood.Game.Tests;

public sealed class DependencyTests {
    private const string ImplicitUsings = """
        global using System; global using System.Collections.Generic; global using System.IO; global using System.Linq;
        global using System.Net.Http; global using System.Threading; global using System.Threading.Tasks;
        """;
    /// <summary>A partial method without a body: those that are generated at the build are missing here.</summary>
    private const string MissingBody = "CS8795";

    [Fact]
    public void Framework_and_Save_compile_without_the_rest_of_the_game() {
        string game = Path.Combine(Resources.Locate(), "../src/Game");
        var files = new[] { "Framework", "Save" }.SelectMany(folder => Directory.GetFiles(Path.Combine(game, folder), "*.cs", SearchOption.AllDirectories));
        var sources = files.Append(Path.Combine(game, "Usings.cs")).Select(static file => CSharpSyntaxTree.ParseText(File.ReadAllText(file), path: file));
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(static file => Path.GetFileName(file) != "Lanternwood.Game.dll").Select(static file => MetadataReference.CreateFromFile(file));
        var bottom = CSharpCompilation.Create("Lanternwood.Game", sources.Append(CSharpSyntaxTree.ParseText(ImplicitUsings)), libraries,
            new(OutputKind.DynamicallyLinkedLibrary, allowUnsafe: true));
        Assert.Empty(bottom.GetDiagnostics().Where(static d => d.Severity == DiagnosticSeverity.Error && d.Id != MissingBody));
    }
}
