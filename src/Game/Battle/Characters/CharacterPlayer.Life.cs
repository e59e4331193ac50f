namespace Lanternwood.Game;

partial class CharacterPlayer {
    public void PlayerEpUp(float ep, int addCoin) { }
    public void LevelUp() { }
    [Operation] public void UpdateAgainstDeath(bool againstDeath) => this.againstDeath = againstDeath;
    public void ResetPlayEffect() { }
}
