using VL2.Profiles;

namespace VL2.Notifications;

/// <summary>About whom a notice tells.</summary>
public sealed record NotificationSender(long userId, string name, int avatar, int border)
{
    /// <summary>Almost only people whom the player knows tell them something.</summary>
    public bool isPremium => FriendsManager.Find(userId)?.premium.IsActive() == true;

    public static NotificationSender Of(UserProfile person)
        => new(person.serverUserId, person.userName, person.avatarIndex, person.avatarBorderIndex);
}
