namespace Lanternwood.Gallery.Exhibits;

/// <summary>The heroes' own effects.</summary>
public sealed class Swings() : EffectRows("Effect/Role", "Model/Hero/Alice", yaw: 130, columns: 3, gap: 7.4f) {
    public override IEnumerable<string> Subjects => ["0.08", "0.16", "0.3"];
}
