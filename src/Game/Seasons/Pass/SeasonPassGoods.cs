using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Seasons;

/// <summary>What the shop sells for the road of the season's pass, and what it would bring the player at once.</summary>
internal static class SeasonPassGoods
{
    private static FairDataTO shop => SocialUtils.player.shop.data;
    private static SeasonPassManager road => SeasonPassManager.instance;

    private static int reached => road.steps.Count(step => step.points <= SeasonPassManager.points);

    public static FairDataTO.EventPassTO? pass => Array.Find(shop.eventPass ?? [], pass => pass.count == 0);

    /// <summary>The same with some levels, as long as there are any left.</summary>
    public static FairDataTO.EventPassTO? passWithLevels => reached < road.steps.Length ? Array.Find(shop.eventPass ?? [], pass => pass.count > 0) : null;

    public static FairDataTO.ChallengeLevelTO? level => reached < road.steps.Length ? shop.challengeLevels?.FirstOrDefault() : null;

    public static CostTO[] GetPrice(int gems) => new CostResources(gold: 0, gems).ToCostArray();

    /// <summary>What the pass brings in a whole season.</summary>
    public static CargoTO[] GetAll() => CraftManager.SumCargo(road.steps.Select(step => step.cargoPass).OfType<CargoTO>());

    /// <summary>What can be taken as soon as it is bought.</summary>
    public static IEnumerable<CargoTO> GetAtOnce() => road.steps.Take(reached).Select(step => step.cargoPass).OfType<CargoTO>();

    /// <summary>How many rewards can be taken as soon as it is bought.</summary>
    /// <param name="levels">That come with it. Whoever gets them also gets what lies there for everybody.</param>
    public static int CountAtOnce(int levels)
        => road.steps.Take(reached + levels).Count(step => step.cargoPass != null) + road.steps.Skip(reached).Take(levels).Count(step => step.cargoFree != null);
}
