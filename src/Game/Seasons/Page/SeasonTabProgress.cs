using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Seasons;

/// <summary>Shows on the tab of the season the next reward, and how near it is.</summary>
public sealed class SeasonTabProgress : WindowComponent
{
    private const float Width = 88, Height = 24, PictureSize = 30;

    private readonly ProgressComponent bar = new();
    private readonly ImageComponent reward = new();

    public SeasonTabProgress()
    {
        bar.box.minimum = default;
        Add(bar.Height(Height).Margin((0, 0, PictureSize / 2, 0)));
        Add(reward.Size(PictureSize, PictureSize).Align(Stage.Windows.Align.End, Stage.Windows.Align.Center));
        this.Size(Width, Height);
        this.Follow(Refresh, CallbackEventType.ChallengesChanged);
    }

    private void Refresh()
    {
        var next = SeasonRoads.FindNext();
        active = next != null;
        if (next == null) return;
        reward.picture = GameResourcesManager.Get(next.reward).GetIcon();
        bar.AnimateTo(next.progress);
    }
}
