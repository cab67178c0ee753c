using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Seasons;

/// <summary>What the shop sells for the road of the season's pass.</summary>
internal static class SeasonPassGoods
{
    private static FairDataTO shop => SocialUtils.player.shop.data;
    private static PassRoad road => SeasonPassManager.instance.road;

    public static FairDataTO.EventPassTO? pass => Array.Find(shop.eventPass ?? [], pass => pass.count == 0);

    /// <summary>The same with some levels, as long as there are any left.</summary>
    public static FairDataTO.EventPassTO? passWithLevels => road.reached < road.steps.Length ? Array.Find(shop.eventPass ?? [], pass => pass.count > 0) : null;

    public static FairDataTO.ChallengeLevelTO? level => road.reached < road.steps.Length ? shop.challengeLevels?.FirstOrDefault() : null;

    public static CostTO[] GetPrice(int gems) => new CostResources(gold: 0, gems).ToCostArray();
}
