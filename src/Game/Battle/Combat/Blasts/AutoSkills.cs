namespace Lanternwood.Game;

/// <summary>What an enemy does by itself, whatever else it is doing.</summary>
public class AutoSkills : Component {
    public void TriggerAutoSkill(int index) { }
}
