using System.Text;
using Raylib_cs;

namespace Lanternwood.Engine;

/// <summary>A compiled shader: one text for corners, one for pixels, and lines that both share.</summary>
internal sealed unsafe class ShaderProgram {
    private readonly uint id;
    private readonly Dictionary<string, int> places = [];

    public ShaderProgram(string corner, string pixel, params ReadOnlySpan<string> defines) {
        string head = "#version 330\n";
        foreach (string define in defines) head += $"#define {define}\n";
        head += Text("shared");
        fixed (byte* first = Encoding.ASCII.GetBytes(head + Text(corner + ".corner") + "\0"), second = Encoding.ASCII.GetBytes(head + Text(pixel + ".pixel") + "\0"))
            id = Rlgl.LoadShaderCode((sbyte*)first, (sbyte*)second);
        if (id == 0 || id == Rlgl.GetShaderIdDefault()) Log.Error($"the shader '{pixel}' does not compile");
    }

    private static string Text(string name) {
        using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream($"Shaders.{name}.glsl")!;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd().Replace("\r", "");
    }

    public void Use() => Rlgl.EnableShader(id);
    public void Unload() => Rlgl.UnloadShaderProgram(id);

    private int Place(string name) {
        if (places.TryGetValue(name, out int place)) return place;
        fixed (byte* text = Encoding.ASCII.GetBytes(name + "\0")) return places[name] = Rlgl.GetLocationUniform(id, (sbyte*)text);
    }

    public void Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float);
    public void Set(string name, int value) => Set(name, &value, ShaderUniformDataType.Int);
    public void Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2);
    public void Set(string name, Vector3 value) => Set(name, &value, ShaderUniformDataType.Vec3);
    public void Set(string name, Vector4 value) => Set(name, &value, ShaderUniformDataType.Vec4);
    public void Set(string name, Color value) => Set(name, &value, ShaderUniformDataType.Vec4);
    public void Set(string name, in Matrix4x4 value) {
        int place = Place(name);
        if (place >= 0) Rlgl.SetUniformMatrix(place, Matrix4x4.Transpose(value));
    }
    public void Texture(string name, int slot, uint texture) {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Set(name, slot);
        Rlgl.ActiveTextureSlot(0);
    }

    private void Set(string name, void* value, ShaderUniformDataType type) {
        int place = Place(name);
        if (place >= 0) Rlgl.SetUniform(place, value, (int)type, 1);
    }
}
