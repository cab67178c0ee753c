using KX.Content;
using VL2.Database;
using VL2.Managers.Multiplayer;

namespace VL2.Profiles;

/// <summary>How a player looks to others in a match or on a leaderboard.</summary>
/// <param name="isComputer">Whether it is a computer player who fills a free seat.</param>
public readonly record struct PlayerLook(int avatar, int border, int sign, bool isComputer)
{
    /// <summary>Whether the name is golden.</summary>
    public bool isPremium { get; init; }

    /// <summary>Returns a player's look in a match; null for players without a name.</summary>
    public static PlayerLook? Of(Matching.UserInfo? user)
        => user is { name.Length: > 0 } ? new(user.avatarIndex, user.avatarBorderIndex, user.customIcon, isComputer: user.id < 0)
        {
            isPremium = user.premiumFlag,
        } : null;
}

/// <summary>Finds the portrait for a player.</summary>
public static class PlayerPortrait
{
    /// <summary>Returns the portrait of the player's hero. Some computer players have a portrait of their own, which is used instead.</summary>
    public static PictureId Of(long userId, SkinHeroInfo? hero, IconSize size = IconSize.Normal)
        => BotFriends.Find(userId)?.portrait is { isEmpty: false } own ? own : hero?.GetIconResource(size) ?? default;

    /// <inheritdoc cref="Of(long, SkinHeroInfo?, IconSize)"/>
    public static PictureId Of(Matching.UserInfo user, IconSize size = IconSize.Normal) => Of(user.id, HeroLook.Of(user.hero), size);
}
