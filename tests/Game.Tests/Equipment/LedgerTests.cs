using System.Diagnostics;
using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class LedgerTests : EquipmentWorld {
    private const string Ready = "ready";

    /// <summary>A game of its own process that works on its equipment until it is killed, and prints every whole state it passes.</summary>
    internal static int WorkForEver(string folder) {
        if (!TestGame.Start(folder, 3)) return 1;
        var screen = new Screen();
        screen.Enter(Stage.Menu);
        var ledger = new EquipmentLedger(Environment.ProcessId);
        ledger.Open(screen);
        ledger.Checked += static () => Console.WriteLine(Fingerprint());
        for (int step = 0; ; step++) {
            ledger.Step();
            if (step != 60) continue;
            DataCoder.Flush();
            Console.WriteLine(Ready);
        }
    }

    [Fact]
    public void Nothing_is_made_or_lost_in_thousands_of_operations_with_restarts() {
        var ledger = new EquipmentLedger(seed: 12);
        for (int round = 0; round < 8; round++) {
            ledger.Open(screen);
            for (int step = 0; step < 250; step++) ledger.Step();
            string state = EquipmentLedger.State();
            Relaunch();
            Assert.Equal(state, EquipmentLedger.State());
        }
        // Every operation has succeeded; only four heroes can be bought.
        Assert.Equal((14, 13), (ledger.Done.Count, ledger.Done.Count(static done => done.Value >= 15)));
        foreach (var (deed, task, achievement) in (IEnumerable<(string, int, int)>)[("Upgrade", 30000, 30400), ("Reforge", 30001, 30500), ("Promote", 30002, 30300)]) {
            int times = ledger.Done[deed];
            Assert.Equal((deed, times, times), (deed, TaskAndAchiveManager.GetTaskCurProp(task), TaskAndAchiveManager.GetAchievementProp(achievement)));
        }
    }

    [Fact]
    public void A_kill_leaves_the_state_before_or_after_an_operation() {
        for (int kill = 1; kill <= 3; kill++) {
            string before = Fingerprint();
            Loop.End();
            Startup.Reset();
            using var game = Process.Start(new ProcessStartInfo("dotnet", [GetType().Assembly.Location, "work-for-ever", Folder("data")]) { RedirectStandardOutput = true })!;
            var whole = new List<string>();
            while (game.StandardOutput.ReadLine() is { } line and not Ready) whole = [line];
            Thread.Sleep(kill * 37);
            game.Kill();
            whole.AddRange(game.StandardOutput.ReadToEnd().Split(Environment.NewLine));
            game.WaitForExit();
            Start();
            Relaunch();
            Assert.NotEqual(before, Fingerprint());
            Assert.Contains(Fingerprint(), whole);
        }
    }

    private static string Fingerprint() => DynamicGroup.WordOf(EquipmentLedger.State());
}
