using System.Text;

namespace Lanternwood.Engine;

/// <summary>A compiled shader: a vertex and a fragment shader, each after the lines of shared.glsl.</summary>
internal sealed unsafe class ShaderProgram {
    private readonly uint id;
    private readonly Dictionary<string, int> locations = [];

    public ShaderProgram(string vertex, string fragment, params ReadOnlySpan<string> defines) {
        string head = "#version 330\n";
        foreach (string define in defines) head += $"#define {define}\n";
        head += Text("shared");
        id = Gl.CreateProgram();
        uint first = Compile(Gl.VertexShader, head + Text(vertex + ".vert"));
        uint second = Compile(Gl.FragmentShader, head + Text(fragment + ".frag"));
        Gl.LinkProgram(id);
        int isLinked;
        Gl.GetProgramiv(id, Gl.LinkStatus, &isLinked);
        if (isLinked == 0) Log.Error($"the shader '{fragment}' does not compile");
        Gl.DeleteShader(first);
        Gl.DeleteShader(second);
    }

    private uint Compile(int type, string code) {
        uint shader = Gl.CreateShader(type);
        fixed (byte* text = Encoding.ASCII.GetBytes(code + "\0")) Gl.ShaderSource(shader, 1, &text, null);
        Gl.CompileShader(shader);
        Gl.AttachShader(id, shader);
        return shader;
    }

    private static string Text(string name) {
        using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream($"Shaders.{name}.glsl")!;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd().Replace("\r", "");
    }

    public void Use() => Gl.UseProgram(id);
    public void Unload() => Gl.DeleteProgram(id);

    private int Location(string name) {
        if (!locations.TryGetValue(name, out int location)) {
            fixed (byte* text = Encoding.ASCII.GetBytes(name + "\0")) locations[name] = location = Gl.GetUniformLocation(id, text);
        }
        return location;
    }

    public void Set(string name, float value) => Gl.Uniform1fv(Location(name), 1, &value);
    public void Set(string name, int value) => Gl.Uniform1i(Location(name), value);
    public void Set(string name, Vector2 value) => Gl.Uniform2fv(Location(name), 1, (float*)&value);
    public void Set(string name, Vector3 value) => Gl.Uniform3fv(Location(name), 1, (float*)&value);
    public void Set(string name, Vector4 value) => Gl.Uniform4fv(Location(name), 1, (float*)&value);
    public void Set(string name, Color value) => Gl.Uniform4fv(Location(name), 1, (float*)&value);
    public void Set(string name, Matrix4x4 value) => Gl.UniformMatrix4fv(Location(name), 1, Gl.False, (float*)&value);

    public void Texture(string name, int slot, uint texture) {
        Gl.ActiveTexture(Gl.Texture0 + slot);
        Gl.BindTexture(Gl.Texture2D, texture);
        Set(name, slot);
        Gl.ActiveTexture(Gl.Texture0);
    }
}
