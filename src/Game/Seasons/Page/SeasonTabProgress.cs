using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;

namespace VL2.Seasons;

/// <summary>Shows the next reward and its progress on the tab of the season.</summary>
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
        if (next != null) reward.SetInfo(next.reward, next.progress, isAnimated: true);
    }
}

/// <summary>Counts the available rewards on both roads, and the free daily points.</summary>
public sealed class SeasonTabCounter : ITabCounter
{
    public int Count => SeasonRoads.GetReady().Count();

    /// <summary>Does nothing, because rewards are counted until they are taken.</summary>
    public void Reset() { }
}
