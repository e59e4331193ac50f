namespace Lanternwood.Game;

/// <summary>One completed purchase.</summary>
public sealed class Payment {
    public float amount;
    public string billingPoint = "";
    public int functionCode;
}
