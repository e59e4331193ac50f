namespace Lanternwood.Game;

partial class CharacterPlayer {
    public void IdleEvent() { }
    public void MoveEvent(float x, float y) { }
    public void BeAtkEvent() { }
    public void FindEnemy() { }
    public void RemoveNeedleSeq() { }
    /// <summary>0 at the entry, 1 near the door.</summary>
    public void ResetPos(int posType) { }
}
