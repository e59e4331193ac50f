namespace Lanternwood.Game;

/// <summary>A user of the channel or of the account service.</summary>
public sealed class UserGraph {
    public int platform;
    public string userID = "";
    /// <summary>A channel's user id without the channel's name.</summary>
    public string oriUserID = "";
    public string nickName = "", contact = "", imageUrl = "";
    [NonSerialized] public Picture? image;
    public bool isGuest;
}
