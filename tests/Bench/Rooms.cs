using System.Diagnostics;
using Lanternwood.Bot;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>How long the way from one room into the next one takes.</summary>
public sealed class Rooms : IBench {
    public void Run() {
        TestGame.SetUpBattle();
        var maps = Resources.In("LevelMap", RoomMaps.Extension);
        var times = new List<double>();
        for (int round = 0; round < 5; round++) {
            foreach (string map in maps) {
                long start = Stopwatch.GetTimestamp();
                var room = Templates.Load(map)!.Make().Get<LevelFloor>()!;
                room.Init(new() { type = LevelType.Normal, wave = 1 }, 3, true);
                Loop.Frame(0.02f);
                if (round > 0) times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                room.Node.DestroyNow();
            }
        }
        times.Sort();
        Console.WriteLine($"rooms: {times[times.Count / 2]:0.0} ms to enter one, {times[^1]:0.0} ms at most");
    }
}
