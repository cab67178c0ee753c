using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;

namespace VL2.Seasons;

/// <summary>Shows on the tab of the season the next reward, and how near it is.</summary>
public sealed class SeasonTabProgress : WindowComponent
{
    private readonly NextRewardComponent reward;

    public SeasonTabProgress()
    {
        reward = Add(new NextRewardComponent());
        this.Follow(Refresh, CallbackEventType.ChallengesChanged);
    }

    private void Refresh()
    {
        var next = SeasonRoads.FindNext();
        active = next != null;
        if (next != null) reward.SetInfo(next.reward, next.progress, isNews: true);
    }
}

/// <summary>Counts the rewards that wait on both roads of the season, and the free points of the day.</summary>
public sealed class SeasonTabCounter : ITabCounter
{
    public int Count => SeasonRoads.GetReady().Count();

    /// <summary>Does nothing: rewards are counted until they are taken.</summary>
    public void Reset() { }
}
