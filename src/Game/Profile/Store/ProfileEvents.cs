namespace Lanternwood.Game;

/// <summary>The names of the events that announce a change of the profile.</summary>
public static class ProfileEvents {
    /// <summary>With the new total.</summary>
    public const string Coins = "ChangeCoin";
    /// <summary>Any item's count changed; an upgrade scroll's did; an endless ticket was added.</summary>
    public const string Items = "UserItemsChange", Scrolls = "EquipScrollCoutChange", Ticket = "GetEndlessTicket";
    /// <summary>Once for each level gained, with the account level.</summary>
    public const string AccountLevel = "AcountUp", HeroLevel = "RoleUp";
    /// <summary>With the hero.</summary>
    public const string HeroUnlocked = "UnlockRole";
    public const string HeroChosen = "ChooseRoleChange";
    /// <summary>With the number of owned heroes that the player has not looked at yet.</summary>
    public const string NewHeroes = "RoleRedPoint";
    /// <summary>Whether a talent can be learned may have changed.</summary>
    public const string Talents = "ResetTalentRedPoint";
}
