namespace Lanternwood.Game;

/// <summary>A reply of one of the maker's servers. Codes below 0 are ours: the request or the reply's form failed.</summary>
public sealed class CorvaneHttpResponse {
    public const int NoAnswer = -2, NotJson = -3, NoResultCode = -4;

    public bool IsHttpError;
    public int resultCode;
    public string errorMessage = "";
    public ToleranceJsonData data;
    /// <summary>The code that means success on this server.</summary>
    public int specSuccessCode;

    public bool IsAnyError => IsHttpError || resultCode != specSuccessCode;
}
