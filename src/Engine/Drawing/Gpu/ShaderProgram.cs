using System.Text;
using Raylib_cs;

namespace Lanternwood.Engine;

/// <summary>A compiled shader: a vertex and a fragment shader, each after the lines of shared.glsl.</summary>
internal sealed unsafe class ShaderProgram {
    private readonly uint id;
    private readonly Dictionary<string, int> locations = [];

    public ShaderProgram(string vertex, string fragment, params ReadOnlySpan<string> defines) {
        string head = "#version 330\n";
        foreach (string define in defines) head += $"#define {define}\n";
        head += Text("shared");
        fixed (byte* vertexCode = Encoding.ASCII.GetBytes(head + Text(vertex + ".vert") + "\0"),
            fragmentCode = Encoding.ASCII.GetBytes(head + Text(fragment + ".frag") + "\0"))
            id = Rlgl.LoadShaderCode((sbyte*)vertexCode, (sbyte*)fragmentCode);
        if (id == 0 || id == Rlgl.GetShaderIdDefault()) Log.Error($"the shader '{fragment}' does not compile");
    }

    private static string Text(string name) {
        using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream($"Shaders.{name}.glsl")!;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd().Replace("\r", "");
    }

    public void Use() => Rlgl.EnableShader(id);
    public void Unload() => Rlgl.UnloadShaderProgram(id);

    private int Location(string name) {
        if (locations.TryGetValue(name, out int location)) return location;
        fixed (byte* text = Encoding.ASCII.GetBytes(name + "\0")) location = Rlgl.GetLocationUniform(id, (sbyte*)text);
        locations[name] = location;
        return location;
    }

    public void Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float);
    public void Set(string name, int value) => Set(name, &value, ShaderUniformDataType.Int);
    public void Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2);
    public void Set(string name, Vector3 value) => Set(name, &value, ShaderUniformDataType.Vec3);
    public void Set(string name, Vector4 value) => Set(name, &value, ShaderUniformDataType.Vec4);
    public void Set(string name, Color value) => Set(name, &value, ShaderUniformDataType.Vec4);
    public void Set(string name, in Matrix4x4 value) {
        int location = Location(name);
        if (location >= 0) Rlgl.SetUniformMatrix(location, Matrix4x4.Transpose(value));
    }
    public void Texture(string name, int slot, uint texture) {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Set(name, slot);
        Rlgl.ActiveTextureSlot(0);
    }

    private void Set(string name, void* value, ShaderUniformDataType type) {
        int location = Location(name);
        if (location >= 0) Rlgl.SetUniform(location, value, (int)type, 1);
    }
}
