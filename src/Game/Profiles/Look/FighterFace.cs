using KX.Content;
using VL2.Database;
using VL2.Managers.Multiplayer;

namespace VL2.Profiles;

/// <summary>The face by which others know whoever leads a side.</summary>
public static class FighterFace
{
    /// <summary>The face of somebody's hero, or a neighbour's own face if they have one.</summary>
    public static PictureId Of(long userId, SkinHeroInfo? hero, IconSize size = IconSize.Normal)
        => Neighbours.Find(userId)?.portrait is { isEmpty: false } own ? own : hero?.GetIconResource(size) ?? default;

    /// <inheritdoc cref="Of(long, SkinHeroInfo?, IconSize)"/>
    public static PictureId Of(Matching.UserInfo user, IconSize size = IconSize.Normal) => Of(user.id, HeroLook.Of(user.hero), size);
}
