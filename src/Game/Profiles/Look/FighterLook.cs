using KX.Content;
using VL2.Database;
using VL2.Managers.Multiplayer;

namespace VL2.Profiles;

/// <summary>How somebody looks to all others in a match or on a board.</summary>
/// <param name="isComputer">Whether it is a computer player, who has taken a place among people that was free.</param>
public readonly record struct FighterLook(int avatar, int border, int sign, bool isComputer)
{
    /// <summary>Whether their name is written in gold.</summary>
    public bool isPremium { get; init; }

    /// <summary>
    /// The look of somebody in a match; null for whoever has no name: most opponents in battles on this machine are only their heroes.
    /// </summary>
    public static FighterLook? Of(Matching.UserInfo? user)
        => user is { name.Length: > 0 } ? new(user.avatarIndex, user.avatarBorderIndex, user.customIcon, isComputer: user.id < 0)
        {
            isPremium = user.premiumFlag,
        } : null;
}

/// <summary>The face by which others know whoever leads a side.</summary>
public static class FighterFace
{
    /// <summary>The face of somebody's hero, or a neighbour's own face if they have one.</summary>
    public static PictureId Of(long userId, SkinHeroInfo? hero, IconSize size = IconSize.Normal)
        => Neighbours.Find(userId)?.portrait is { isEmpty: false } own ? own : hero?.GetIconResource(size) ?? default;

    /// <inheritdoc cref="Of(long, SkinHeroInfo?, IconSize)"/>
    public static PictureId Of(Matching.UserInfo user, IconSize size = IconSize.Normal) => Of(user.id, HeroLook.Of(user.hero), size);
}
