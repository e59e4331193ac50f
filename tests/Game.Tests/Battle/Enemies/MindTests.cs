namespace Lanternwood.Game.Tests;

/// <summary>How enemies think and get about.</summary>
public sealed class MindTests : Arena {
    private static FSMAIController Mind(float idle, float move, float attack) {
        var node = new Node("Thinker");
        node.Add<CharacterEnemy>(static e => e.Enabled = false);
        return node.Add<FSMAIController>(m => {
            m.AIInit(idle, move, attack, 0, 1);
            m.Enabled = false;
        });
    }

    [Fact]
    public void State_without_time_is_passed_over() {
        var mind = Mind(0, 2, 1);
        mind.enemy = mind.Get<CharacterEnemy>()!;
        mind.ChangeStatusImmediately(FSMStatus.Idle);
        Assert.Equal((FSMStatus.Move, FSMStatus.Move), (mind.curStatus, mind.nextStatus));
        mind.ChangeStatusImmediately(FSMStatus.BeAtk);
        Assert.Equal((FSMStatus.BeAtk, FSMStatus.Idle), (mind.curStatus, mind.nextStatus));
        mind.enemy.canChangeStatus = false;
        mind.ChangeStatus();
        Assert.Equal(FSMStatus.BeAtk, mind.curStatus);
    }

    [Fact]
    public void Enemy_without_any_times_rests_instead_of_hanging_the_game() {
        ExpectErrors("no state lasts");
        var mind = Mind(0, 0, 0);
        mind.enemy = mind.Get<CharacterEnemy>()!;
        mind.ChangeStatusImmediately(FSMStatus.Move);
        Assert.Equal((FSMStatus.Idle, float.PositiveInfinity), (mind.curStatus, mind.nextTimePot));
        Assert.Contains(Lines, static l => l.Contains("no state lasts"));
    }

    [Fact]
    public void Flier_arrives_in_time_and_a_new_order_ends_the_old_one() {
        var node = new Node("Bat");
        var mover = node.Add<MoverFly>();
        mover.MoverInit(5, 180, true);
        Assert.True(mover.isFollow);
        mover.MoveTo(new(0, 0, 10));
        Frames(50);
        Assert.InRange(node.Position.Z, 4.8f, 5.1f);
        mover.MoveTo(new(0, 0, 0));
        Frames(150);
        Assert.InRange(node.Position.Z, -0.15f, 0.15f);
        Assert.False(mover.tw.Running);

        // The ice that slowed it when it set out has melted: it arrives early, and does not tremble there.
        mover.SpeedChange(1, 180);
        mover.MoveTo(new(0, 0, 2.05f));
        mover.SpeedChange(5, 180);
        for (int i = 0; i < 40; i++) {
            Frames(1);
            if (i > 30) Assert.Equal(2.05f, node.Position.Z, 0.001f);
        }
    }

    [Fact]
    public void Walker_stops_short_of_its_goal_and_an_old_watch_does_not_stop_a_new_walk() {
        var node = new Node("Wolf") { Layer = BattleLayers.Enemy };
        node.Add<CapsuleCollider>();
        node.Add<Body>();
        var mover = node.Add<MoverGround>();
        mover.MoverInit(5, 720, false);
        NavGrid.Build(11, 17, new(-10, 0), new(2, 2.34f), static (_, _) => true);
        mover.MoveTo(new(0, 0, 6));
        Frames(20);
        mover.MoveTo(new(0, 0, 14));
        Frames(200);
        Assert.True(mover.nav!.Stopped);
        Assert.InRange(node.Position.Z, 12.9f, 13.2f);
    }
}
