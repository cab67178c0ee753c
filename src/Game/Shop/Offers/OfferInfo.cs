using VL2.Database;
using VL2.Database.Managers;
using VL2.Films;
using VL2.Profiles;

namespace VL2.Shop;

/// <summary>How an offer looks: its words and its poster. The server knows it by its <see cref="DatabaseServerItemInfo{T}.clientId"/>.</summary>
public sealed class OfferInfo : DatabaseServerItemInfo<OfferInfo>
{
    /// <summary>A film without an end.</summary>
    public Shot poster = null!;

    /// <summary>Where the hero stands for whom the offer is. Only their picture is missing.</summary>
    public Actor? hero;

    /// <summary>None of one that a newer server makes.</summary>
    public static OfferInfo? Find(ProfileOffer offer) => DatabaseManager.GetFilteredFirst<OfferInfo>(info => info.clientId == offer.data.clientId);

    /// <summary>The poster with everybody on it.</summary>
    public Shot Draw(HeroInfo? guest) => hero == null || guest == null ? poster : new Shot
    {
        seconds = poster.seconds,
        land = poster.land,
        from = poster.from,
        to = poster.to,
        width = poster.width,
        toWidth = poster.toWidth,
        actors = [.. poster.actors, new Actor { picture = guest.GetIconResource(IconSize.Large), size = hero.size, feet = hero.feet, steps = hero.steps }],
    };
}
