using Stage.Windows;
using VL2.Managers;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Knows the season's rewards for the rating of all heroes together, and which of them the player has taken.</summary>
public sealed class TrophyRoadManager : BaseManager<TrophyRoadManager>
{
    private readonly HashSet<long> taken = [];
    private TrophyRoadStepRewards[] steps = [];
    private int season;

    /// <summary>Seasons end, and people play on several machines.</summary>
    public static void RequestData() => NetworkManager.GetTrophyRoadData(answer =>
    {
        if (answer.data is not { activeSeasonId: not 0 } data) return;
        instance.season = data.activeSeasonId;
        NetworkManager.GetTrophyRoadSeasonInfo(data.activeSeasonId, requestNewVersion: false, track => instance.SetSteps(track.data?.seasonRewards ?? []));
        NetworkManager.GetTrophyRoadRewardsStatus(data.activeSeasonId, status => instance.SetTaken(status.data?.statuses ?? []));
    });

    /// <param name="untaken">If the player has left some on the way, they come first.</param>
    /// <returns>None at the end of the road, and as long as no server has told of it.</returns>
    public static TrophyRoadStepRewards? GetNextRewards(int rating, bool untaken)
        => Array.Find(instance.steps, step => step.rating > rating || (untaken && !instance.taken.Contains(step.index)));

    /// <param name="source">Where the reward flies from.</param>
    public static void Take(WindowComponent source, TrophyRoadStepRewards step, Action<bool> callback) => new Claim<TrophyRoadClaimRewardTO>(source)
    {
        request = answer => NetworkManager.ClaimTrophyRoadReward(instance.season, step.index, answer),
        drops = data => data.drops,
    }.Start(isTaken =>
    {
        if (isTaken) instance.taken.Add(step.index);
        callback(isTaken);
    });

    internal void SetSteps(TrophyRoadSeasonRewardTO[] rewards)
    {
        var sorted = rewards.Where(step => step.reward?.items is [_, ..]).OrderBy(step => step.rating).ToArray();
        steps = [.. sorted.Select((step, i) => new TrophyRoadStepRewards(i == 0 ? 0 : sorted[i - 1].rating, step.rating, step.reward!.rewardId, step.reward.items![0]))];
    }

    private void SetTaken(TrophyRoadSeasonRewardStatusTO[] statuses)
    {
        taken.Clear();
        taken.UnionWith(statuses.Where(status => status.claimed).Select(status => status.rewardId));
    }
}
