namespace Lanternwood.Game;

partial class CharacterPlayer {
    public void PlayerInit() { }
    public void UpdatePlayerInfo() { }
    public RoleDataInfo GetRoleData() => roleDataInfo;
    public void UpdateDef() { }
    public void UpdateCritMult() { }
    public void UpdateHeadShotRate() { }
    public void UpdateDodge() { }
    public void UpdateSuckBlood() { }
    public void UpdateTenacity() { }
    public void UpdateCharacterElementBonus() { }
    public void UpdateAtkCd() { }
    public void UpdateFinalDamage() { }
}
