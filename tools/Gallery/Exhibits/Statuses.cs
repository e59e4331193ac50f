namespace Lanternwood.Gallery.Exhibits;

/// <summary>All effects on fighters.</summary>
public sealed class Statuses() : EffectRows("Effect/Npc", "Model/Enemy/Wolf", yaw: 180, columns: 4, gap: 5.4f) {
    public override IEnumerable<string> Subjects => ["0.15", "0.35", "0.9"];
}
