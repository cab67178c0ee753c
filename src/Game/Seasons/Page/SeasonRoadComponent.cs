using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;

namespace VL2.Seasons;

/// <summary>A road of the season with its name.</summary>
internal abstract class SeasonRoadComponent : PanelComponent
{
    private const float SignSize = 36, RewardSize = 60, ButtonHeight = 48;

    protected SeasonRoadComponent(PictureId sign, LocalizationKey title) : base(PanelKind.Wood)
    {
        (layout, padding) = (new LineLayout(true, Theme.smallGap), (Theme.gap, 12));
        Add(head);
        head.Add(new ImageComponent { picture = sign }.Size(SignSize, SignSize).Align(Align.Center));
        head.Add(new TextComponent { role = TextRole.Heading, maxLines = 2, bestFit = true }.Grow()
            .Align(Align.Stretch, Align.Center)).SetText(title);
        Add(road);
    }

    /// <summary>The line with its name, and what else there is to do.</summary>
    protected Group head { get; } = new() { layout = new LineLayout(false, Theme.smallGap) };

    protected RoadComponent road { get; } = new(RewardSize, hasMark: true);

    protected void AddButton(ButtonComponent button)
    {
        button.box.minimum = default;
        button.label.role = TextRole.Badge;
        head.Add(button.Height(ButtonHeight).Align(Align.Center));
    }
}
