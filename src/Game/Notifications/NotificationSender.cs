using VL2.Profiles;

namespace VL2.Notifications;

/// <summary>The one about whom a notice tells.</summary>
public sealed record NotificationSender(long userId, string name, int avatar, int border)
{
    /// <summary>
    /// Whether their name is written in gold. It is only known of friends, who are almost the only ones to tell the player something.
    /// </summary>
    public bool isPremium => FriendsManager.Find(userId)?.premium.IsActive() == true;

    public static NotificationSender Of(UserProfile person)
        => new(person.serverUserId, person.userName, person.avatarIndex, person.avatarBorderIndex);
}
