using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Seasons;

/// <summary>The two roads of the season, for the rating and for the pass.</summary>
internal static class SeasonRoads
{
    private static LocalProfile player => SocialUtils.player;
    private static TrophyRoadManager rating => TrophyRoadManager.instance;
    private static SeasonPassManager pass => SeasonPassManager.instance;

    public static bool isKnown => rating.steps.Length > 0 && pass.road.steps.Length > 0;

    /// <param name="callback">Called with whether both roads are loaded.</param>
    public static void RequestData(Action<bool> callback)
        => TrophyRoadManager.RequestData(_ => SeasonPassManager.RequestData(_ => callback(isKnown)));

    /// <summary>All available rewards, including the free daily points.</summary>
    public static IEnumerable<CargoTO> GetReady() => rating.GetReady().Concat(pass.road.GetReady())
        .Concat(AdsManager.IsFreeView(FreeUse.PassPoints) ? AdsManager.GetCargoes(FreeUse.PassPoints) : []);

    /// <summary>The free rewards that the player hasn't reached yet.</summary>
    public static IEnumerable<CargoTO> GetAhead() => rating.GetAhead().Concat(pass.road.GetAhead());

    /// <summary>An available reward, or else the reward that takes the fewest victories; null if there is none.</summary>
    public static NextReward? FindNext()
    {
        var (best, points) = (player.season.bestRating, SeasonPassManager.points);
        NextReward?[] rewards =
        [
            !player.knowsRating ? null : Measure(rating.FindNext(best), best, player.eloRating, rating.pointsForVictory, isRated: true),
            Measure(pass.FindNext(points), points, points, pass.pointsForVictory, isRated: false),
        ];
        return rewards.OfType<NextReward>().MinBy(reward => reward.victories);
    }

    /// <summary>Takes all available rewards of both roads, and shows them together.</summary>
    public static void TakeAll(WindowComponent source) => new Claim<DropItemResponseListTO>(source)
    {
        request = NetworkManager.ClaimSeasonRewards,
        drops = data => data.drops,
    }.Start();

    /// <param name="reached">The points that determine the player's progress on the road.</param>
    /// <param name="points">The points that the next victory increases.</param>
    private static NextReward? Measure(RewardStep? step, int reached, int points, int forVictory, bool isRated) => step == null ? null
        : new(step.reward, step.GetProgress(reached), reached >= step.to ? 0 : step.CountVictories(points, forVictory), isRated);
}

/// <summary>The player's next reward on one of the roads.</summary>
/// <param name="progress">The progress from the previous reward to this one, from 0 to 1.</param>
/// <param name="victories">The number of victories until the reward; 0 if it is available.</param>
/// <param name="isRated">Whether only rated victories count.</param>
internal sealed record NextReward(CargoTO reward, float progress, int victories, bool isRated);
