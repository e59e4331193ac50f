namespace Lanternwood.Game;

/// <summary>The menu's hero page. It shows no hero yet.</summary>
public sealed class RoleDetail : Component {
    public void ShowSkill() { }
}
