namespace Lanternwood.Game;

/// <summary>What an enemy does by itself, whatever else it is doing: actions by the clock or set off by a blast, and a slowing path.</summary>
public class AutoSkills : Component {
    private const float PathSlow = 5, PathHeight = 0.15f, RayHeight = 2;
    private const int RaysAcross = 3;

    /// <summary>Seconds between two runs of each of the <see cref="events"/>.</summary>
    [Authored] public float[] cds = [];
    public float[] lastTimes = [];
    [Authored] public List<EventList> events = [];
    [Authored] public bool hasPathSkill;
    /// <summary>Least distance between two points of the path.</summary>
    [Authored] public float perPotDis = 0.1f;
    [Authored] public float liveTime = 3;
    public Trail? trail;
    [Authored] public float width = 1;
    public SpeedDownInfo speedDownInfo;
    public CharacterBase? touchCharacter;
    [Authored] public Color pathColor = Color.White;
    [Authored] public Material? material;
    /// <summary>Least seconds between two runs of each of the <see cref="triggerAutoSkills"/>.</summary>
    [Authored] public float[] triggerAutoSkillsCd = [];
    public float[] triggerAutoSkillsLastTime = [];
    [Authored] public List<EventList> triggerAutoSkills = [];

    private readonly List<Vector3> points = [];
    private CharacterBase? owner;

    protected override void OnCreated() {
        owner = Get<CharacterBase>();
        lastTimes = [.. cds.Select(static _ => Time.Never)];
        triggerAutoSkillsLastTime = [.. triggerAutoSkillsCd.Select(static _ => Time.Never)];
        if (!hasPathSkill) return;
        trail = new Node("Path", Node) { LocalPosition = new(0, PathHeight, 0) }.Add<Trail>();
        trail.MinDistance = perPotDis;
        trail.Lifetime = liveTime;
        trail.StartWidth = trail.EndWidth = width;
        trail.StartColor = trail.EndColor = pathColor;
        trail.SortingOrder = -4;
        if (material is not null) trail.Material = material;
        speedDownInfo = new() { source = owner, from = Node, speedDown = PathSlow };
    }

    protected override void OnFrame() {
        for (int i = 0; i < events.Count; i++) RunIfDue(i, events, cds, lastTimes);
    }

    public void TriggerAutoSkill(int index) => RunIfDue(index, triggerAutoSkills, triggerAutoSkillsCd, triggerAutoSkillsLastTime);

    private void RunIfDue(int index, List<EventList> actions, float[] cooldowns, float[] lastRuns) {
        // An enemy that is dead, or not yet to be seen, begins nothing.
        if (owner is { isDead: true } or CharacterEnemy { IsUnseen: true }) return;
        if (index >= actions.Count || index >= cooldowns.Length || Time.Now - lastRuns[index] <= cooldowns[index]) return;
        lastRuns[index] = Time.Now;
        actions[index].Invoke();
    }

    protected override void OnStep() {
        if (hasPathSkill) GetPathPot();
    }

    /// <summary>Slows the hero for this step if he touches the path.</summary>
    public void GetPathPot() {
        if (touchCharacter.Alive()) touchCharacter.TryClearSpeedDown(Node);
        points.Clear();
        for (int i = 0; i < trail!.Count; i++) points.Add(trail[i]);
        for (int start = 0; start < points.Count - 1;) {
            int end = ExTools.EndOfStraight(points, start);
            DrawRays(points[start].Flat(RayHeight), points[end].Flat(RayHeight), width, RaysAcross);
            start = end;
        }
    }

    /// <summary>Tests one straight piece of the path with rays side by side.</summary>
    public void DrawRays(Vector3 beginPot, Vector3 endPot, float width, int precision) {
        ExTools.colliders.Clear();
        foreach (var touched in ExTools.DrawRays(beginPot, endPot, width, precision, 1 << BattleLayers.Player)) {
            if (touched.Node.Get<CharacterBase>() is not { } fighter) continue;
            touchCharacter = fighter;
            fighter.TrySetSpeedDown(speedDownInfo);
        }
    }
}
