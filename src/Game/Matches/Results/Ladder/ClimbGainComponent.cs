using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;

namespace VL2.Matches;

/// <summary>How the player stands in a contest: who is near them there, and what the next place takes.</summary>
internal sealed class ClimbGainComponent : WindowComponent, ICountedUp
{
    private const float Width = 528;

    private readonly LadderComponent ladder;

    public ClimbGainComponent(Climb climb)
    {
        layout = new LineLayout(true, 2);
        var header = Add(new Group { layout = new LineLayout(false, Theme.gap) });
        var title = header.Add(new TextComponent { role = TextRole.Strong, maxLines = 1, bestFit = true }.Grow());
        if (climb.score is { } score) title.SetText("Gain|Tournament", score);
        else if (climb.tokensForRow > 0) title.SetText("Gain|LeagueRow", climb.tokensForRow);
        else title.SetText("Gain|League");
        var goal = header.Add(new TextComponent { role = TextRole.Small, textAlign = TextAlign.Right }.Align(Align.Center));
        if (climb.missing > 0) goal.SetText("Gain|LeagueNext", climb.missing);
        else goal.SetText("Gain|LeagueFirst");
        if (climb.row.won > 0) Add(new TextComponent { role = TextRole.Small }).SetText("HeroLeague|Row", climb.row.won, climb.row.needed);
        ladder = Add(new LadderComponent(climb));
        this.MaxWidth(Width).Align(Align.Center);
    }

    public void CountUp(bool isCounting) => ladder.CountUp(isCounting);
}
