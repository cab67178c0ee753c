using KX;
using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Films;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Shop;

/// <summary>How an offer looks: its words and its poster. The server knows it by its <see cref="DatabaseServerItemInfo{T}.clientId"/>.</summary>
public sealed class OfferInfo : DatabaseServerItemInfo<OfferInfo>
{
    /// <summary>What the player sees of the offer: a film without an end.</summary>
    public Shot poster = null!;

    /// <summary>The film that the player sees first, before what the offer brings; null for most offers.</summary>
    public MovieInfo? movieOnStart;

    /// <summary>The place of the hero for whom the offer is. Only their picture is missing.</summary>
    public Actor? hero;

    /// <summary>The places of houses and soldiers of that hero's people.</summary>
    public Actor[] houses = [], soldiers = [];

    private Func<Guest, Shot>? drawFor;

    /// <summary>A hero for whom an offer is, in the looks that it sells.</summary>
    private readonly record struct Guest(HeroInfo hero, int coat, int uniform);

    /// <summary>The look of an offer; null for one that only a newer game knows.</summary>
    public static OfferInfo? Find(ProfileOffer offer) => DatabaseManager.GetFilteredFirst<OfferInfo>(info => info.clientId == offer.data.clientId);

    public string GetTitle(ProfileOffer offer)
        => Localization.Get(title, OffersManager.GetHero(offer)?.GetTitle(), SocialUtils.player.GetHeroItem(offer.data.heroId)?.level);

    internal void Show(StillComponent still, ProfileOffer offer)
        => still.SetShot(HomeScreen.current!.pictures, GetPoster(offer));

    /// <summary>The poster with the hero and everybody who comes with them.</summary>
    public Shot GetPoster(ProfileOffer offer)
    {
        if (hero == null || OffersManager.GetHero(offer) is not { } guest) return poster;
        var looks = offer.items.SelectMany(item => item?.product.content ?? []).Select(ProfileSkin.Of).OfType<ProfileSkin>().ToArray();
        drawFor ??= MemorizeTool.Create<Guest, Shot>(Invite);
        return drawFor(new(guest, Find(SkinsType.Heroes), Find(SkinsType.Units)));

        int Find(SkinsType type) => Array.Find(looks, look => look.type == type)?.index ?? 0;
    }

    private Shot Invite(Guest guest) => new()
    {
        seconds = poster.seconds,
        land = poster.land,
        from = poster.from,
        width = poster.width,
        actors =
        [
            .. houses.Select(place => Place(place, guest.hero.race!.GetIconResource(IconSize.Large))),
            .. poster.actors,
            .. soldiers.Select(place => Place(place, FindSoldier(guest))),
            Place(hero!, guest.hero.GetLook(guest.coat).GetIconResource(IconSize.Large)),
        ],
    };

    /// <summary>A picture of a soldier of the guest who walks to the side.</summary>
    private static PictureId FindSoldier(Guest guest)
        => SkinsManager.GetUnitSkin(guest.hero.clientId, guest.uniform)!.data!.unit!.animatedInfoSource!
            .GetAnimation(UnitInfoAnimated.AnimationClipType.Move).textures[1];

    private static Actor Place(Actor place, PictureId picture)
        => new() { picture = picture, owner = place.owner, size = place.size, feet = place.feet, steps = place.steps };
}
