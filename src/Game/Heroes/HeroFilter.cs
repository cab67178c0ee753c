using KX.Content;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>A choice among heroes: all of them, those of one people, or only one.</summary>
public readonly record struct HeroFilter(RaceInfo? people, HeroInfo? hero)
{
    public PictureId picture => hero?.GetLook().GetIconResource(IconSize.Normal) ?? people?.GetIconResource(IconSize.Normal) ?? "icon/helmet";

    public bool Allows(HeroInfo other)
        => hero != null ? other.clientId == hero.clientId : people == null || other.race?.clientId == people.clientId;
}
