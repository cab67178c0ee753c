using VL2.Profiles;
using VL2.ServerApi;
using static VL2.Rewards.ResourceSource;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Rewards;

/// <summary>The purse of the day, and chests that wait to be opened.</summary>
internal sealed class GiftFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
    {
        if (Array.Exists(missing, part => part.type == Type.Gold) && AdsManager.IsFreeView(FreeUse.Gold))
            yield return new(Way.Gift, "icon/coin", "Finder|Purse", "Common|Free", button => AdsManager.Take(FreeUse.Gold, button))
            {
                count = AdsManager.GetCargoes(FreeUse.Gold).Sum(cargo => cargo.currency.count),
            };
        if (SocialUtils.player.cargoes.Length > 0)
            yield return new(Way.Chest, "icon/chest", "Finder|Chest", "Finder|Open", button => ChestsManager.UseCargo(0, button));
    }
}
