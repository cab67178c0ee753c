using KX;
using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Films;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Shop;

/// <summary>The texts and the poster of an offer. The server refers to the offer by the <see cref="DatabaseServerItemInfo{T}.clientId"/>.</summary>
public sealed class OfferInfo : DatabaseServerItemInfo<OfferInfo>
{
    /// <summary>The poster, which is an animation in a loop.</summary>
    public Shot poster = null!;

    /// <summary>A film that is shown before the offer; null for most offers.</summary>
    public MovieInfo? movieOnStart;

    /// <summary>
    /// The position of the offer's hero on the poster; null if the poster doesn't depend on a hero. <see cref="GetPoster"/> adds the picture.
    /// </summary>
    public Actor? hero;

    /// <summary>The positions of buildings and soldiers of the hero's people. <see cref="GetPoster"/> adds their pictures, too.</summary>
    public Actor[] houses = [], soldiers = [];

    private Func<OfferHero, Shot>? drawFor;

    /// <summary>The hero of an offer, with the indices of the looks that the offer sells; 0 if it sells none.</summary>
    private readonly record struct OfferHero(HeroInfo hero, int coat, int uniform);

    /// <summary>The record of an offer; null if this version of the game doesn't know it.</summary>
    public static OfferInfo? Find(ProfileOffer offer) => DatabaseManager.GetFilteredFirst<OfferInfo>(info => info.clientId == offer.data.clientId);

    public string GetTitle(ProfileOffer offer)
        => Localization.Get(title, OffersManager.GetHero(offer)?.GetTitle(), SocialUtils.player.GetHeroItem(offer.data.heroId)?.level);

    internal void Show(StillComponent still, ProfileOffer offer)
        => still.SetShot(HomeScreen.current!.pictures, GetPoster(offer));

    /// <summary>Returns the poster. If it depends on the offer's hero, the hero and their people are added.</summary>
    public Shot GetPoster(ProfileOffer offer)
    {
        if (hero == null || OffersManager.GetHero(offer) is not { } guest) return poster;
        var looks = offer.items.SelectMany(item => item?.product.content ?? []).Select(ProfileSkin.Of).OfType<ProfileSkin>().ToArray();
        drawFor ??= MemorizeTool.Create<OfferHero, Shot>(Invite);
        return drawFor(new(guest, Find(SkinsType.Heroes), Find(SkinsType.Units)));

        int Find(SkinsType type) => Array.Find(looks, look => look.type == type)?.index ?? 0;
    }

    private Shot Invite(OfferHero offerHero) => new()
    {
        seconds = poster.seconds,
        land = poster.land,
        from = poster.from,
        width = poster.width,
        actors =
        [
            .. houses.Select(place => Place(place, offerHero.hero.race!.GetIconResource(IconSize.Large))),
            .. poster.actors,
            .. soldiers.Select(place => Place(place, FindSoldier(offerHero))),
            Place(hero!, offerHero.hero.GetLook(offerHero.coat).GetIconResource(IconSize.Large)),
        ],
    };

    /// <summary>The picture of the hero's soldier, walking to the side.</summary>
    private static PictureId FindSoldier(OfferHero offerHero)
        => SkinsManager.GetUnitSkin(offerHero.hero.clientId, offerHero.uniform)!.data!.unit!.animatedInfoSource!
            .GetAnimation(UnitInfoAnimated.AnimationClipType.Move).textures[1];

    private static Actor Place(Actor place, PictureId picture)
        => new() { picture = picture, owner = place.owner, size = place.size, feet = place.feet, steps = place.steps };
}
