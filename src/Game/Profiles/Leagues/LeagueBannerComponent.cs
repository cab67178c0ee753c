using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Profiles;

/// <summary>A large banner in a league's colour with its badge and name.</summary>
public sealed class LeagueBannerComponent : PanelComponent
{
    private readonly LeagueBadgeComponent badge;
    private readonly TextComponent title = new() { role = TextRole.Title, maxLines = 1, bestFit = true };

    public LeagueBannerComponent(float badgeSize = 96) : base(PanelKind.Wood)
    {
        layout = LineLayout.Row(Theme.gap, Align.Center);
        badge = new(badgeSize);
        this.Padding((Theme.gap, 10, Theme.gap, 18));
        Add(badge);
        texts = Add(new Group { layout = LineLayout.Column(4) }.Align(Align.Center));
        texts.Add(title);
    }

    /// <summary>The group that contains the league's name. Other texts can be added below the name.</summary>
    public Group texts { get; }

    public void SetInfo(LeagueInfo league)
    {
        badge.SetInfo(league.leagueIndex);
        title.SetText(league.title);
        color = league.color;
    }
}
