using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Seasons;

/// <summary>The two roads of the season, that of the rating and the pass: what waits there, and what comes next.</summary>
internal static class SeasonRoads
{
    private static LocalProfile player => SocialUtils.player;
    private static TrophyRoadManager rating => TrophyRoadManager.instance;
    private static SeasonPassManager pass => SeasonPassManager.instance;

    public static bool isKnown => rating.steps.Length > 0 && pass.road.steps.Length > 0;

    /// <param name="callback">Hears whether both roads are known now.</param>
    public static void RequestData(Action<bool> callback)
        => TrophyRoadManager.RequestData(_ => SeasonPassManager.RequestData(_ => callback(isKnown)));

    /// <summary>All rewards that can be taken, and the free points of the day.</summary>
    public static IEnumerable<CargoTO> GetReady() => rating.GetReady().Concat(pass.road.GetReady())
        .Concat(AdsManager.IsFreeView(FreeUse.PassPoints) ? AdsManager.GetCargoes(FreeUse.PassPoints) : []);

    /// <summary>The rewards that lie there for everybody and still have to be reached.</summary>
    public static IEnumerable<CargoTO> GetAhead() => rating.GetAhead().Concat(pass.road.GetAhead());

    /// <summary>The reward that waits, or else the one to which the fewest victories lead; null at the end of both roads.</summary>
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

    /// <summary>Takes and opens everything that waits on both roads together.</summary>
    public static void TakeAll(WindowComponent source) => new Claim<DropItemResponseListTO>(source)
    {
        request = NetworkManager.TakeAllOfSeason,
        drops = data => data.drops,
    }.Start();

    /// <param name="reached">The points that count on the road.</param>
    /// <param name="points">The points to which the next victory adds.</param>
    private static NextReward? Measure(RewardStep? step, int reached, int points, int forVictory, bool isRated) => step == null ? null
        : new(step.reward, step.GetProgress(reached), reached >= step.to ? 0 : step.CountVictories(points, forVictory), isRated);
}

/// <summary>The reward of one of the roads that the player gets next.</summary>
/// <param name="progress">How far the player has come from the reward before this one, from 0 to 1.</param>
/// <param name="victories">The number of victories that lead to the reward; 0 if it can be taken.</param>
/// <param name="isRated">Whether only victories count that raise the rating.</param>
internal sealed record NextReward(CargoTO reward, float progress, int victories, bool isRated);
