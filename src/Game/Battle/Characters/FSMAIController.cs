namespace Lanternwood.Game;

/// <summary>An enemy's mind: each state lasts its time, then chance decides.</summary>
public sealed class FSMAIController : FSMBaseController {
    [Hidden] public Dictionary<FSMStatus, float> statusMaxTime = [];
    /// <summary>Chance to attack after moving, and to move after resting.</summary>
    [Hidden] public float atkRage, actionRage;
    [Hidden] public CharacterEnemy enemy = null!;

    public void AIInit(float idleTime, float moveTime, float atkTime, float atkRage, float actionRage) { }
    public void ChangeStatus() { }
}
