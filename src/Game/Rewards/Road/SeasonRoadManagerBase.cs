using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>
/// Loads one of the season's roads. It is loaded again in every new season, and when the list of things that the player gets as gold changes.
/// </summary>
public abstract class SeasonRoadManagerBase<T>() : ProfileObserver<T>(CallbackEventType.ChallengesChanged) where T : SeasonRoadManagerBase<T>, new()
{
    private (int season, SurplusTO surplus) askedFor;

    /// <param name="callback">Called with whether the server has sent the rewards.</param>
    public static void RequestData(Action<bool>? callback = null) => instance.Ask(callback);

    protected abstract void Ask(Action<bool>? callback);

    protected override void Refresh()
    {
        if (profile.challenges.GetBattlePass() is not { } season || askedFor == (season.seasonId, profile.surplus)) return;
        askedFor = (season.seasonId, profile.surplus);
        RequestData(isLoaded => askedFor = isLoaded ? askedFor : default);
    }
}
