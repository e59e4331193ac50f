namespace Lanternwood.Game;

// Set-up, health, the model and being pushed around.
partial class CharacterBase {
    public virtual void Init() { }
    public virtual void RefreshModelInfo() { }
    public virtual void Dead() { }
    public virtual void SetHp(int hp) { }
    public virtual void ReplyHp(int replyhp, bool isAttackHp) { }
    public virtual void AddShieldValue(int value) { }
    public virtual void ShieldValueUp(AdditionInfo additionInfo) { }
    public virtual void UpdateMaxHp() { }
    public virtual void UpdateThorns() { }
    public virtual void UpdateCritRate() { }
    public virtual void BeatBack(Vector3 force) { }
    public virtual void DoSetWalk(bool isWalk) { }
    public virtual void DoPlayWalk(int i, float time) { }
    public virtual void DoSetDead() { }
    public void SetSmokeShow(bool show) { }
    public void SetInjureProtect(int num) { }
    public void SetSureCrit(int num) { }
    public List<CharacterEnemy> FindAroundEnemy(float dic) => [];
    public bool TrySetSpeedDown(SpeedDownInfo speedDownInfo) => false;
    public bool TryClearSpeedDown(Node from) => false;
    public void SetParticleSizeByBase(Node particle, float particleMaxAxis, ParticlePosType posType) { }
    /// <summary>Sum of a kind of bonus: "Crit", "Damage", "Thorns" or "CritMuit".</summary>
    public float GetRateByKey(string key) => 0;
    /// <summary>Sum of a kind of bonus: "AtkValueUp".</summary>
    public int GetValueByKey(string key) => 0;

    protected override void OnStep() { }
    protected override void OnContactBegin(in Contact contact) { }
    protected override void OnContactEnd(in Contact contact) { }
}
