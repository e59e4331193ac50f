namespace Lanternwood.Game;

/// <summary>
/// Plays effects by what they are for. The file names of the effects say it: the third piece between "_" is the key. On a fighter
/// an effect is kept and played again; elsewhere it comes from the pool and goes back.
/// </summary>
public sealed class ParticleManager : Component {
    private readonly Dictionary<HitType, string> hitPrefabs = [];
    private readonly Dictionary<BulletEffectType, string> bulletHitPrefabs = [];
    private readonly Dictionary<Skill_Type, string> skillPrefabs = [];
    private readonly Dictionary<NpcEffectType, string> npcPrefabs = [];

    public static ParticleManager? instance { get => field.OrNone(); private set; }

    protected override void OnCreated() {
        if (!instance.Alive()) instance = this;
        RegisterFolder("Hit", hitPrefabs);
        RegisterFolder("BulletHit", bulletHitPrefabs);
        RegisterFolder("Npc", npcPrefabs);
        RegisterFolder("Skill", skillPrefabs);
    }

    private static void RegisterFolder<T>(string folder, Dictionary<T, string> names) where T : struct, Enum {
        foreach (string path in Resources.In("Effect/" + folder, ".xml")) {
            string name = path[(path.LastIndexOf('/') + 1)..];
            if (name.Split('_') is [_, _, var key, ..] && Enum.TryParse(key, ignoreCase: true, out T kind) && Enum.IsDefined(kind))
                names.TryAdd(kind, name);
        }
    }

    public static Node? PlayParticle_Skill(Skill_Type skill) {
        var hero = GameManager.instance?.player;
        return hero.Alive() ? PlayParticleBySelf(instance?.skillPrefabs.GetValueOrDefault(skill), hero.Node) : null;
    }

    public static void PlayParticle_EnemySelf(HitType type, Node target) {
        if (!instance.Alive()) return;
        PlayParticleBySelf(instance.hitPrefabs.GetValueOrDefault(HitType.Base), target);
        PlayParticleBySelf(instance.hitPrefabs.GetValueOrDefault(type), target);
    }

    public static Node? PlayParticle_EnemySelf(NpcEffectType type, Node target) =>
        PlayParticleBySelf(instance?.npcPrefabs.GetValueOrDefault(type), target);
    public static Node? PlayParticle_EnemyPos(NpcEffectType type, Vector3 position) => PlayAt(instance?.npcPrefabs.GetValueOrDefault(type), position);
    public static Node? PlayParticle_BulletHit(BulletEffectType type, Vector3 position) =>
        PlayAt(instance?.bulletHitPrefabs.GetValueOrDefault(type), position);

    public static Node? PlayParticle(string name, Vector3 position, Quaternion rotation) {
        if (ObjectPool.GetInstance().GetObj(name, position, rotation) is not { } effect) return null;
        ExTools.PlayParticles(effect);
        ExTools.SetAutoRecycle(effect, isRecycleToObjPool: true);
        return effect;
    }

    public static Node? PlayParticleBySelf(Template? template, Node? parent) => template is null ? null : PlayParticleBySelf(template.Name, parent);

    public static Node? PlayParticleBySelf(string? name, Node? parent) {
        if (string.IsNullOrEmpty(name)) return null;
        if (parent.Alive() && FindBelow(parent, name) is { } kept) {
            // It may still wait to be hidden after its last play, which would cut this one short.
            ObjectPool.CancelAutoRecycle(kept);
            ExTools.PlayParticles(kept);
            return kept;
        }
        var pool = ObjectPool.GetInstance();
        var tree = pool.GetPrefab(name)?.Tree;
        // Asked also without a template: the pool logs the unknown name.
        if (pool.GetObj(name, tree?.LocalPosition ?? default, tree?.LocalRotation ?? Quaternion.Identity, parent) is not { } effect) return null;
        ExTools.PlayParticles(effect);
        ExTools.SetAutoRecycle(effect, isRecycleToObjPool: !parent.Alive());
        return effect;
    }

    public static Node? ParticleSpwan(string path) => ParticleSpwan(null, path);
    public static Node? ParticleSpwan(Node? parent, string path) => PlayParticleBySelf(Templates.Load(path), parent);

    /// <summary>Adds all effects of a folder under their own names.</summary>
    public static void ToDictionary(Dictionary<string, Template> effects, string folder) {
        foreach (string path in Resources.In("Effect/" + folder, ".xml")) {
            if (Templates.Load(path) is { } effect) effects.Add(effect.Name, effect);
        }
    }

    private static Node? PlayAt(string? name, Vector3 position) {
        var effect = PlayParticleBySelf(name, null);
        if (effect is not null) effect.Position = position;
        return effect;
    }

    private static Node? FindBelow(Node node, string name) {
        if (node.Name == name) return node;
        for (int i = 0; i < node.Children.Count; i++) {
            if (FindBelow(node.Children[i], name) is { } found) return found;
        }
        return null;
    }
}
