using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Boards;

/// <summary>A heading above places that have something in common.</summary>
internal sealed class BoardHeadingComponent : PanelComponent
{
    private const float RewardSize = 48, BadgeSize = 46;

    private readonly LeagueBadgeComponent badge = new(BadgeSize);
    private readonly TextComponent title = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
    private readonly PointsComponent points;
    private readonly ListComponent rewards = new() { template = () => new RewardItemComponent(RewardSize), layout = new LineLayout(false, 4) };

    public BoardHeadingComponent(PictureId pointsSign) : base(PanelKind.Hollow)
    {
        layout = new LineLayout(false, Theme.smallGap);
        this.Padding((14, 4)).Margin((0, 0, 0, 6));
        Add(badge);
        Add(title.Grow().Align(Align.Stretch, Align.Center));
        points = Add(new PointsComponent(pointsSign));
        Add(rewards.Align(Align.Center));
    }

    public void SetInfo(BoardHeading heading)
    {
        badge.SetInfo(heading.league);
        title.SetText(heading.title, heading.parameters);
        points.active = heading.points > 0;
        points.SetPoints(heading.points);
        rewards.active = heading.rewards.Length > 0;
        rewards.Fill<RewardItemComponent>(heading.rewards.Length, (item, index) => item.SetInfo(heading.rewards[index]));
    }
}
