using System.Numerics;
using Lanternwood.Engine;

namespace Lanternwood.Bench;

/// <summary>40 walking fighters of 12 parts, and 500 tweens.</summary>
public sealed class Animators : IBench {
    private static readonly string[] parts = ["body", "head", "armR", "armL", "handR", "handL", "legR", "legL", "footR", "footL", "hat", "tail"];

    public void Run() {
        Loop.Init(Resources.Locate());
        IBench.Measure("an empty frame", Frame);
        var controller = AnimatorController.FromText("""
            clip Walk .5 loop
              body y 0 0, .125 .08, .25 0, .375 .08
              alternate leg pitch 0 -40, .25 40
              alternate foot pitch 0 10, .1 -20, .3 15
              alternate arm turn 0 30 0 5, .25 -30 0 12
              both hand roll .2 10
              head turn .25 5 0 3
              hat size .25 1.1
              tail yaw .1 20, .35 -20
            """);
        for (int i = 0; i < 40; i++) {
            var fighter = new Node("fighter");
            foreach (string part in parts) _ = new Node(part, fighter);
            fighter.Add<Animator>(a => a.Controller = controller);
        }
        IBench.Measure("40 fighters of 12 parts", Frame);
        for (int i = 0; i < 500; i++) {
            var node = new Node();
            if (i % 2 == 0) Tween.Timer(node, 1).Repeat();
            else Tween.LocalPosition(node, Vector3.One, 1).Repeat(backAndForth: true);
        }
        IBench.Measure("and 500 tweens", Frame);
    }

    private static void Frame() => Loop.Frame(1f / 60);
}
