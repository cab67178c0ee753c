using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>Knows one of the season's roads. Each season can have other rewards there.</summary>
public abstract class SeasonRoadManager<T>() : FollowingManager<T>(CallbackEventType.ChallengesChanged) where T : SeasonRoadManager<T>, new()
{
    private int askedFor;

    /// <param name="callback">Hears whether the server has told them.</param>
    public static void RequestData(Action<bool>? callback = null) => instance.Ask(callback);

    protected abstract void Ask(Action<bool>? callback);

    protected override void Refresh()
    {
        if (profile.challenges.GetBattlePass() is not { } season || season.seasonId == askedFor) return;
        askedFor = season.seasonId;
        RequestData(hasCome => askedFor = hasCome ? askedFor : 0);
    }
}
