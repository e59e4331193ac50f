using System.Numerics;

namespace Lanternwood.Engine.Tests;

/// <summary>What pictures are made of, without one being drawn.</summary>
public sealed class LooksTests : World {
    private static Camera Battle(Vector3 at) => new Node("camera") { LocalEuler = new(58.7f, 0, 0), Position = at }.Add<Camera>();

    [Theory]
    [InlineData("<Line width='0 1, .5 3, 1 2'/>")]
    [InlineData("<Trail width='0 1, .5 3, 1 2'/>")]
    [InlineData("<Line startWidth='2' endWidth='4'/>")]
    public void A_copy_of_a_band_keeps_its_width(string xml) {
        var node = Template.FromText(xml).Make();
        Assert.Equal(3, (node.Get<Line>()?.Width ?? node.Get<Trail>()!.Width).At(0.5f));
    }

    [Fact]
    public void The_screen_shows_right_at_the_right() {
        var camera = Battle(new(1, 50, -15));
        Vector2 middle = camera.ToScreen(camera.Node.Position), right = camera.ToScreen(camera.Node.Position + Vector3.UnitX), far = camera.ToScreen(camera.Node.Position + Vector3.UnitZ);
        Assert.True(Vector2.Distance(middle, new(360, 640)) < 0.01f);
        Assert.True(right.X > middle.X && MathF.Abs(right.Y - middle.Y) < 0.01f);
        Assert.True(far.Y > middle.Y && MathF.Abs(far.X - middle.X) < 0.01f);
        Vector3 ground = new(-4, 0, 12);
        Assert.True(Vector3.Distance(ground, camera.ToGround(camera.ToScreen(ground))) < 0.001f);

        var figure = new Node().Add<ModelView>();
        Assert.True(figure.Seen);
        figure.Node.Position = new(40, 0, 0);
        Assert.False(figure.Seen);
    }

    [Fact]
    public void Particles_live_by_the_game_clock() {
        var burst = new Node().Add<Particles>(p => { p.Duration = 0.1f; p.Burst = 5; p.Delay = new(0.2f); p.Lifetime = new(0.5f); });
        Loop.Run(0.1f);
        Assert.Equal(0, burst.Count);
        Loop.Run(0.2f);
        Assert.Equal(5, burst.Count);
        Time.Scale = 0;
        Loop.Run(2);
        Assert.Equal(5, burst.Count);
        Time.Scale = 1;
        Loop.Run(burst.LongestRun);
        Assert.Equal((0, false), (burst.Count, burst.Playing));

        var steady = new Node().Add<Particles>(p => { p.Loop = true; p.Rate = 20; p.Lifetime = new(1); });
        Loop.Run(3);
        Assert.InRange(steady.Count, 18, 22);
        steady.Stop();
        Loop.Run(1.1f);
        Assert.False(steady.Playing);
    }

    [Fact]
    public void A_looping_picture_that_outlives_its_round_is_always_there_once() {
        var shield = new Node().Add<Particles>(p => { p.Loop = true; p.Burst = 1; p.Lifetime = new(1.02f); });
        for (int i = 0; i < 200; i++) {
            Loop.Frame(1f / 60);
            Assert.Equal(1, shield.Count);
        }
        shield.Stop();
        Loop.Run(1.1f);
        Assert.False(shield.Playing);
    }

    [Fact]
    public void A_trail_is_as_long_as_its_points_live() {
        var node = new Node();
        var trail = node.Add<Trail>(t => { t.MinDistance = 0.25f; t.Lifetime = 0.5f; });
        for (int i = 0; i < 120; i++) {
            node.Position += new Vector3(0, 0, 10f / 60);
            Loop.Frame(1f / 60);
        }
        Assert.InRange(trail.Count, 13, 17);
        Assert.InRange(trail[trail.Count - 1].Z - trail[0].Z, 4, 5.2f);
        trail.Clear();
        Assert.Equal(0, trail.Count);
    }

    [Theory]
    [InlineData(9)]
    [InlineData(96)] // the fastest comet
    public void Bodies_are_seen_between_their_last_two_steps(float speed) {
        var runner = new Node("runner").Add<Runner>(r => r.Speed = speed);
        var body = runner.Node.Add<Body>();
        var hat = new Node("hat", runner.Node) { LocalPosition = new(0, 2, 0) };
        float last = float.NaN;
        for (int i = 0; i < 60; i++) {
            Loop.Frame(1f / 60);
            float seen = Renderer.Seen(hat).Z;
            // As far in each of 60 pictures, though the steps are 50.
            if (i > 3) Assert.Equal(speed / 60, seen - last, 0.005f);
            last = seen;
        }
        body.Node.Position += new Vector3(0, 0, 8);
        Loop.Frame(0.02f);
        Assert.Equal(hat.Position, Renderer.Seen(hat));
    }

    [Fact]
    public void What_flies_does_not_jump_back_in_the_frame_that_ends_a_pause() {
        var runner = new Node("runner").Add<Runner>(static r => r.Speed = 30).Node;
        runner.Add<Body>();
        for (int i = 0; i < 10; i++) Loop.Frame(1f / 60);
        float seen = Renderer.Seen(runner).Z;
        Time.Scale = 0;
        Loop.Frame(1f / 60);
        Loop.Ending += static () => Time.Scale = 1;
        Loop.Frame(1f / 60);
        Assert.Equal(seen, Renderer.Seen(runner).Z);
    }

    [Fact]
    public void What_turns_by_itself_is_not_swung_around_when_its_body_turns() {
        var body = new Node("body").Add<Body>().Node;
        var holder = new Node("holder", body).Add<Holder>().Node;
        var ball = new Node("ball", holder) { LocalPosition = new(0, 0, 4) };
        Loop.Frame(Time.StepLength);
        (body.Position, body.Rotation, holder.Rotation) = (new(0.2f, 0, 0), Space.Yaw(20), Quaternion.Identity);
        Loop.Frame(1.5f * Time.StepLength);
        Assert.Equal(0, Vector3.Distance(new(0.1f, 0, 4), Renderer.Seen(ball)), 0.001f);
    }

    private sealed class Holder : Component, ISteady;

    [ScreenFact]
    public void A_trail_is_seen_also_behind_what_moves_against_its_body() {
        Window.Open("Trail", 270, 480, hidden: true);
        try {
            var camera = Battle(new(0, 50, -30));
            var body = new Node("body").Add<Runner>(static r => r.Speed = 5).Node;
            body.Add<Body>();
            var ball = new Node("ball", body).Add<Runner>(static r => r.Speed = -20).Node;
            ball.Add<Trail>(static t => t.Lifetime = 1);
            Loop.Run(0.5f);
            using var picture = Window.Take(270, 480);
            var behind = camera.ToScreen(ball.Position + new Vector3(0, 0, 3)) * 270 / Camera.ScreenWidth;
            Assert.InRange(picture.GetPixel((int)behind.X, 480 - (int)behind.Y).Red, 150, 255);
        }
        finally {
            Window.Close();
        }
    }

    private sealed class Runner : Component {
        public float Speed;

        protected override void OnStep() => Node.Position += new Vector3(0, 0, Speed * Time.Delta);
    }

    [Theory]
    [InlineData(1 / 60f, 3)] // calm: up, step by step
    [InlineData(1 / 35f, 1)] // late: one down
    [InlineData(1 / 8f, 0)]  // a slide show: straight to the lowest
    public void TheQualityFollowsTheFrames(float length, int level) {
        var pace = new Pace(4, 2);
        for (int i = 0; i < (length < 0.02f ? 400 : 30); i++) pace.Tell(i % 10 == 0 ? 0.3f : length);
        Assert.Equal(level, pace.Level);
    }

    [Fact]
    public void A_slow_monitor_costs_no_quality() {
        var pace = new Pace(4, 2, refreshRate: 30);
        for (int i = 0; i < 400; i++) pace.Tell(1 / 30f);
        Assert.Equal(3, pace.Level);
    }

    [Fact]
    public void The_quality_rises_only_while_the_picture_is_covered() {
        var pace = new Pace(4, 2);
        for (int i = 0; i < 400; i++) pace.Tell(1 / 60f, isSeen: true);
        Assert.Equal(2, pace.Level);
        pace.Tell(1 / 60f, isSeen: false);
        Assert.Equal(3, pace.Level);
    }

    [Fact]
    public void A_busy_start_is_soon_forgotten() {
        var pace = new Pace(4, 2);
        for (int i = 0; i < 60 * 20; i++) pace.Tell(i < 60 ? 0.03f : 0.016f);
        Assert.Equal(3, pace.Level);
    }

    [Theory]
    [InlineData(0.03f)]
    [InlineData(0.06f)]
    public void The_quality_settles_and_forgives_a_slow_start(float late) {
        var pace = new Pace(4, 0);
        int changes = 0;
        for (int i = 0; i < 60 * 600; i++) {
            int before = pace.Level;
            // Ten minutes on a machine that can carry the second level, after a second of loading.
            pace.Tell(i < 60 || pace.Level > 1 ? late : 0.016f);
            if (pace.Level != before) changes++;
        }
        Assert.Equal(1, pace.Level);
        Assert.InRange(changes, 1, 9);
    }
}
