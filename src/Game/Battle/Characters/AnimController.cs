namespace Lanternwood.Game;

/// <summary>Sits on a fighter's model and hands the calls of its clips to whom they concern.</summary>
public sealed class AnimController : Component {
    [Hidden] public CharacterBase? character;

    protected override void OnCreated() => character = Node.GetAbove<CharacterBase>(inactive: true);

    [Operation] public void DoSkill(int i) => Node.GetAbove<CharacterEnemy>()?.DoSkill(i);
    [Operation] public void DoMove(int i) => Node.GetAbove<CharacterEnemy>()?.DoMove(i);
    [Operation] public void Attack() => character?.DoAttack();
    [Operation] public void AtkEnd() => character?.AtkEnd();
    [Operation] public void DeadAfter() => character?.DeadAfter();
}
