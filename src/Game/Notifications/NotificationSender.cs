using VL2.Profiles;

namespace VL2.Notifications;

/// <summary>About whom a notice tells.</summary>
public sealed record NotificationSender(long userId, string name, int avatar, int border)
{
    public static NotificationSender Of(UserProfile person)
        => new(person.serverUserId, person.userName, person.avatarIndex, person.avatarBorderIndex);
}
