using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A small progress bar that leads to a reward.</summary>
public sealed class NextRewardComponent : WindowComponent
{
    private const float Width = 88, Height = 24, PictureSize = 30;

    private readonly ProgressComponent bar = new();
    private readonly ImageComponent reward = new();

    public NextRewardComponent()
    {
        bar.box.minimum = default;
        Add(bar.Height(Height).Margin((0, 0, PictureSize / 2, 0)));
        Add(reward.Size(PictureSize, PictureSize).Align(Align.End, Align.Center));
        this.Size(Width, Height);
    }

    /// <param name="progress">The progress, from 0 to 1.</param>
    /// <param name="isAnimated">Whether the change of the bar is animated.</param>
    public void SetInfo(CargoTO reward, float progress, bool isAnimated)
    {
        this.reward.picture = GameResourcesManager.Get(reward).GetIcon();
        if (isAnimated) bar.AnimateTo(progress);
        else bar.SetValue(progress);
    }
}
