using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Seasons.Places;

/// <summary>Something that a place or a league brings, and when.</summary>
internal sealed record PlaceGain(LocalizationKey text, params object[] parameters)
{
    public CargoTO? cargo { get; init; }

    /// <summary>So much more of it lies in all chests; 0 if it is about something else.</summary>
    public int goldPercent { get; init; }
}

/// <inheritdoc cref="PlaceGain"/>
internal sealed class PlaceGainComponent : WindowComponent
{
    private const float RewardSize = 56;

    private readonly RewardItemComponent reward = new(RewardSize);
    private readonly PanelComponent share = new(PanelKind.Hollow) { padding = 4 };
    private readonly TextComponent percent = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly TextComponent reason = new() { role = TextRole.Small, maxLines = 3, bestFit = true, color = Theme.chalk };

    public PlaceGainComponent()
    {
        layout = new LineLayout(false, Theme.smallGap);
        Add(reward.Align(Align.Center));
        Add(share.Size(RewardSize, RewardSize).Align(Align.Center));
        share.Add(new ImageComponent { picture = "icon/coins" }.Margin((0, 0, 0, 12)));
        share.Add(percent.Align(Align.Stretch, Align.End));
        Add(reason.Grow().Align(Align.Stretch, Align.Center));
        this.Grow();
    }

    public void SetInfo(PlaceGain gain)
    {
        (reward.active, share.active) = (gain.cargo != null, gain.goldPercent > 0);
        if (gain.cargo != null) reward.SetInfo(gain.cargo);
        percent.SetValue(gain.goldPercent, "+{0}%");
        reason.SetText(gain.text, gain.parameters);
    }
}
