using KX.Content;
using Stage.Windows;
using VL2.Managers;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Knows the season's rewards for the rating of all heroes together, and which of them the player has taken.</summary>
public sealed class TrophyRoadManager : BaseManager<TrophyRoadManager>, IRewardRoad
{
    private readonly HashSet<long> taken = [];
    private RewardStep[] steps = [];
    private int season;

    public PictureId sign => "icon/cup";

    public LocalizationKey title => "Resource|Rating";

    /// <summary>Seasons end, and people play on several machines.</summary>
    public static void RequestData() => NetworkManager.GetTrophyRoadData(answer =>
    {
        if (answer.data is not { activeSeasonId: not 0 } data) return;
        instance.season = data.activeSeasonId;
        NetworkManager.GetTrophyRoadSeasonInfo(data.activeSeasonId, requestNewVersion: false, track => instance.SetSteps(track.data?.seasonRewards ?? []));
        NetworkManager.GetTrophyRoadRewardsStatus(data.activeSeasonId, status => instance.SetTaken(status.data?.statuses ?? []));
    });

    public RewardStep? FindNext(int points) => Array.Find(steps, step => step.to > points || !taken.Contains(step.index));

    public void Take(WindowComponent source, RewardStep step, Action<bool> callback) => new Claim<TrophyRoadClaimRewardTO>(source)
    {
        request = answer => NetworkManager.ClaimTrophyRoadReward(season, step.index, answer),
        drops = data => data.drops,
    }.Start(isTaken =>
    {
        if (isTaken) taken.Add(step.index);
        callback(isTaken);
    });

    internal void SetSteps(TrophyRoadSeasonRewardTO[] rewards)
    {
        var sorted = rewards.Where(step => step.reward?.items is [_, ..]).OrderBy(step => step.rating).ToArray();
        steps = [.. sorted.Select((step, i) => new RewardStep(i == 0 ? 0 : sorted[i - 1].rating, step.rating, step.reward!.rewardId, step.reward.items![0]))];
    }

    private void SetTaken(TrophyRoadSeasonRewardStatusTO[] statuses)
    {
        taken.Clear();
        taken.UnionWith(statuses.Where(status => status.claimed).Select(status => status.rewardId));
    }
}
