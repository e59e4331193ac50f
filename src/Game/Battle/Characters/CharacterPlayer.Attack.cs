namespace Lanternwood.Game;

partial class CharacterPlayer {
    public void DoAttack(int i) { }
    public void DoOtherEvent(int i) { }
    public void ChangeAtkType(bool is360) { }
    public void AtkRangeUp(int change) { }
}
