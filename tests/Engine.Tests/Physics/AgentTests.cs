using System.Numerics;

namespace Lanternwood.Engine.Tests;

public sealed class AgentTests : Room {
    private const float Depth = 2.34f;

    /// <summary>11 columns; '#' is blocked and has a solid box.</summary>
    private static void Floor(params string[] rows) {
        for (int row = 0; row < rows.Length; row++)
            for (int column = 0; column < 11; column++) if (rows[row][column] == '#') Wall(column * 2 - 10, row * Depth, 2, Depth);
        NavGrid.Build(11, rows.Length, new(-10, 0), new(2, Depth), (column, row) => rows[row][column] != '#');
    }

    private static Agent Walker(float x, float z) =>
        Fighter(x, z).Node.Add<Agent>(a => (a.Speed, a.AngularSpeed, a.Acceleration) = (5, 720, 10000));

    private static float Distance(Agent agent, Vector3 to) => (agent.Node.Position - to).Length();

    [Fact]
    public void It_goes_through_the_only_gap_and_on_after_a_knock() {
        Floor("...........", "...........", "#########.#", "...........", "...........");
        Vector3 goal = new(-10, 0, 4 * Depth);
        var agent = Walker(-10, 0);
        agent.Destination = goal;
        Steps(150);
        Assert.InRange(agent.Node.Position.X, 2, 9);
        var body = agent.Get<Body>()!;
        body.Push(new(-16, 0, 0));
        Steps(15);
        body.Stop();
        Steps(600);
        Assert.True(Distance(agent, goal) < 0.05f, $"{agent.Node.Position}");
    }

    [Fact]
    public void Without_a_way_it_comes_as_near_as_it_can_until_a_box_breaks() {
        Floor("...........", "###########", "...........");
        var agent = Walker(-4, 0);
        agent.Destination = new(2, 0, 2 * Depth);
        Steps(200);
        Assert.True(Distance(agent, new(2, 0, 0)) < 0.05f, $"{agent.Node.Position}");
        Assert.Equal(90, agent.Node.Euler.Y, 1f);
        Node.AllInScene<BoxCollider>().First(b => b.Node.Position.X == 2).Node.Destroy();
        NavGrid.SetFree(6, 1, true);
        Steps(100);
        Assert.True(Distance(agent, agent.Destination) < 0.05f, $"{agent.Node.Position}");
    }
}
