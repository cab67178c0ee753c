using VL2.Profiles;

namespace VL2.Notifications;

/// <summary>The player to whom a notification refers.</summary>
public sealed record SenderInfo(long userId, string name, int avatar, int border)
{
    /// <summary>Whether the player has premium, which makes their name golden. False for players who aren't in the friends list.</summary>
    public bool isPremium => FriendsManager.Find(userId)?.premium.IsActive() == true;

    public static SenderInfo Of(UserProfile person) => new(person.serverUserId, person.userName, person.avatarIndex, person.avatarBorderIndex);
}
