using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>What the game's heartbeat costs each frame: 200 delayed calls and 50 schedules.</summary>
public sealed class Dispatcher : IBench {
    private sealed class Holder : Component;

    public void Run() {
        Loop.Init(Resources.Locate());
        _ = PerFrameCallbacker.Instance;
        IBench.Measure("a frame with the dispatcher alone", Frame);
        var holder = new Node().Add<Holder>();
        for (int i = 0; i < 200; i++) holder.DelayCall(1e6f, static () => { }, i % 2 == 0);
        for (int i = 0; i < 50; i++) holder.Schedule("schedule " + i, static _ => true);
        IBench.Measure("and 200 delayed calls, 50 schedules", Frame);
    }

    private static void Frame() => Loop.Frame(1f / 60);
}
