using VL2.Profiles;
using VL2.ServerApi;
using static VL2.Rewards.ResourceSource;

namespace VL2.Rewards;

/// <summary>Finds missing resources in the free daily gold and in unopened chests, and finds looks among the gifts for new players.</summary>
internal sealed class GiftResourceFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
    {
        var gifts = from found in AdsManager.IsFreeView(FreeUse.Gold) ? Find(AdsManager.GetCargoes(FreeUse.Gold), missing) : []
                    select new ResourceSource(Way.Gift, "icon/coin", "Finder|Purse", "Common|Free",
                        button => AdsManager.Take(FreeUse.Gold, button))
                    { amount = found.amount };
        var chests = from chest in SocialUtils.player.cargoes.Index()
                     from found in Find([chest.Item], missing)
                     select new ResourceSource(Way.Chest, "icon/chest", "Finder|Chest", "Finder|Open",
                         button => ChestsManager.UseCargo(chest.Index, button))
                     { amount = found.amount };
        return gifts.Concat(chests.Take(1)); // the next chest is listed after the first one has been opened
    }

    /// <summary>
    /// Finds the look among the gifts of the first days of play. The source has no button, because the window with these gifts opens by itself.
    /// </summary>
    protected override IEnumerable<ResourceSource> Find(ProfileSkin skin)
        => from day in SocialUtils.player.streakData.GetAllItems(GiftOccasions.Welcome)
           where !day.isCollected && (day.cargoes ?? []).Any(skin.IsIn)
           select new ResourceSource(Way.Gift, "icon/parcel", "Look|InGifts", default, _ => { });
}
