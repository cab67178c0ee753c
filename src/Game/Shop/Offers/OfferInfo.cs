using KX;
using Stage.Texts;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Films;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Shop;

/// <summary>How an offer looks: its words and its poster. The server knows it by its <see cref="DatabaseServerItemInfo{T}.clientId"/>.</summary>
public sealed class OfferInfo : DatabaseServerItemInfo<OfferInfo>
{
    /// <summary>A film without an end.</summary>
    public Shot poster = null!;

    /// <summary>Where the hero stands for whom the offer is. Only their picture is missing.</summary>
    public Actor? hero;

    private readonly Func<HeroInfo, Shot> drawFor;

    public OfferInfo() => drawFor = MemorizeTool.Create<HeroInfo, Shot>(Invite);

    /// <summary>None of one that a newer server makes.</summary>
    public static OfferInfo? Find(ProfileOffer offer) => DatabaseManager.GetFilteredFirst<OfferInfo>(info => info.clientId == offer.data.clientId);

    public void WriteTitle(TextComponent text, ProfileOffer offer)
        => text.SetText(title, OffersManager.GetHero(offer) is { } hero ? Localization.Get(hero.GetTitle()) : "");

    internal void Show(StillComponent still, ProfileOffer offer)
        => still.SetShot(HomeScreen.current!.pictures, GetPoster(OffersManager.GetHero(offer)));

    /// <summary>The poster with everybody on it.</summary>
    public Shot GetPoster(HeroInfo? guest) => hero == null || guest == null ? poster : drawFor(guest);

    private Shot Invite(HeroInfo guest) => new()
    {
        seconds = poster.seconds,
        land = poster.land,
        from = poster.from,
        width = poster.width,
        actors = [.. poster.actors,
            new() { picture = guest.GetIconResource(IconSize.Large), size = hero!.size, feet = hero.feet, steps = hero.steps }],
    };
}
