namespace Lanternwood.Game;

/// <summary>The bar above a fighter, and the numbers that fly from it.</summary>
public sealed class HpControl : Component {
    public Node? hpBarGO;
    public Image? proImg;
    [Hidden] public int curHP, curShieldValue, maxShieldValue, maxHP;
    /// <summary>The shield has just come to nothing.</summary>
    [Hidden] public Action? onShieldBroken;

    public void UpdateHealthBar(int curValue, int curShieldValue, int maxValue) { }
    public void ChangeShieldValue(int addValue) { }
    public void ShowHPTxt(DamageType damageType, int num) { }
    public void SetHPBarEnable(bool isEnable) { }
    /// <summary>The mark of an enemy that Alice can leap at.</summary>
    public void ShowCanJumpAni(bool isShow) { }
    public void SetChant(bool enable) { }
    public void UpdateChantValue(float value) { }
    public void OpenRage() { }
    public void UpdateRageValue(float value) { }
    public void SetInRange(bool isInRage) { }
}
