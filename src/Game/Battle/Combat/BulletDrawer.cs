namespace Lanternwood.Game;

/// <summary>Draws an enemy's volleys in the air. Enemies that have none go without.</summary>
public class BulletDrawer : FixedMainLoop {
    public void ShotAllBullets(string args) { }
    public Node? SplitPathExtra(Quaternion rotation, int index) => null;
}
