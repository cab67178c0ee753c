using KX.Content;
using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>The season's rewards for the combined rating of all heroes. The best rating of the season counts.</summary>
public sealed class TrophyRoadManager : SeasonRoadManagerBase<TrophyRoadManager>, IRewardRoad
{
    private TrophyRoadSeasonRewardsTrackTO track = new();
    private int seasonId;

    public PictureId sign => "icon/cup";

    public LocalizationKey title => "Season|RatingRoad";

    /// <summary>The steps with rewards.</summary>
    public TrophyRoadSeasonRewardTO[] steps { get; private set; } = [];

    /// <summary>The rating points for a victory.</summary>
    public int pointsForVictory => track.pointsForVictory;

    public RewardStep? FindNext(int points)
    {
        var index = Enumerable.Range(0, steps.Length).FirstOrDefault(index => steps[index].rating > points || !IsTaken(index), -1);
        return index < 0 ? null : new(index == 0 ? 0 : steps[index - 1].rating, steps[index].rating, steps[index].reward!.rewardId,
            GetRewards(index)[0]);
    }

    /// <summary>All rewards that can be taken now.</summary>
    public IEnumerable<CargoTO> GetReady()
        => from step in steps.Index()
           where step.Item.rating <= profile.season.bestRating && !IsTaken(step.Index)
           from reward in GetRewards(step.Index)
           select reward;

    /// <summary>The rewards that the player hasn't reached yet.</summary>
    public IEnumerable<CargoTO> GetAhead()
        => from step in steps.Index() where step.Item.rating > profile.season.bestRating from reward in GetRewards(step.Index) select reward;

    /// <summary>All rewards of a step, with replacements for things that the player can't use any more.</summary>
    /// <param name="step">The index of the step, starting with 0.</param>
    public CargoTO[] GetRewards(int step)
    {
        var (reward, isTaken) = (steps[step].reward!, IsTaken(step));
        var isAgain = !isTaken && reward.items![0].border is { } border && profile.availableAvatarBorders.Contains(border.id);
        var items = isAgain && reward.alternateItems is [_, ..] others ? others : reward.items!;
        return Array.ConvertAll(items, item => profile.surplus.Replace(item, isTaken));
    }

    /// <param name="step">The index in <see cref="steps"/>. The server's ids also count steps without rewards.</param>
    public bool IsTaken(int step) => profile.season.roadTaken?.Contains((int)steps[step].reward!.rewardId - 1) == true;

    public void Take(WindowComponent source, RewardStep step, Action<bool> callback) => new Claim<TrophyRoadClaimRewardTO>(source)
    {
        request = answer => NetworkManager.ClaimTrophyRoadReward(seasonId, step.index, answer),
        drops = data => data.drops,
    }.Start(callback);

    internal void SetData(TrophyRoadSeasonRewardsTrackTO track)
    {
        this.track = track;
        steps = [.. (track.seasonRewards ?? []).Where(step => step.reward?.items is [_, ..])];
        profile.RaiseCallback(CallbackEventType.ChallengesChanged);
    }

    protected override void Ask(Action<bool>? callback) => NetworkManager.GetTrophyRoadData(response =>
    {
        if (response.data is { activeSeasonId: not 0 } data) Update(data, callback);
        else callback?.Invoke(false);
    });

    private void Update(TrophyRoadDataTO data, Action<bool>? callback)
    {
        seasonId = data.activeSeasonId;
        if (data.dataVersion == track.dataVersion) callback?.Invoke(true);
        else NetworkManager.GetTrophyRoadSeasonInfo(seasonId, requestNewVersion: true, response =>
        {
            if (response.data is { } track) SetData(track);
            callback?.Invoke(response.data != null);
        });
    }
}
