using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Leaderboards;
using VL2.Profiles;

namespace VL2.Events.Contests;

/// <summary>Shows the next better player in the ranking, and how many points they are ahead.</summary>
internal sealed class ContestRivalComponent : PanelComponent
{
    private const float PortraitSize = 68;

    private readonly Group track = new() { layout = LineLayout.Row(Theme.smallGap) };
    private readonly ProfileAvatarComponent me = new(), ahead = new();
    private readonly ProgressComponent progress = new();
    private readonly TextComponent words;

    /// <param name="lines">The maximum number of lines of the text.</param>
    public ContestRivalComponent(int lines)
    {
        words = new() { role = TextRole.Heading, maxLines = lines, bestFit = true };
        (layout, padding) = (LineLayout.Column(4), (Theme.gap, 10, Theme.gap, 14));
        Add(track);
        track.Add(me.Size(PortraitSize, PortraitSize).Align(Align.Center));
        track.Add(progress.Grow().Align(Align.Stretch, Align.Center));
        track.Add(ahead.Size(PortraitSize, PortraitSize).Align(Align.Center));
        Add(words);
    }

    /// <param name="victory">The points for a victory.</param>
    /// <param name="isToCome">Whether the player can still get a place, if they have none.</param>
    public void SetInfo(IEnumerable<LeaderboardRow> rows, int victory, bool isToCome)
    {
        var people = rows.OfType<LeaderboardPlayer>().ToArray();
        var place = Array.FindIndex(people, LeaderboardComponent.IsPlayer);
        active = place >= 0 || isToCome;
        track.active = place > 0;
        if (place > 0) ShowWay(people[place], people[place - 1], victory);
        else words.SetText(place == 0 ? "Event|FirstPlace" : "Event|NoPlace");
    }

    private void ShowWay(LeaderboardPlayer own, LeaderboardPlayer next, int victory)
    {
        me.SetInfo(own.look);
        ahead.SetInfo(next.look);
        progress.SetValue(own.points / (float)Math.Max(1, next.points));
        progress.label.SetValue(own.points, TextComponent.Share, goal: next.points);
        if (next.points - own.points < victory) words.SetText("Event|Passes", next.name);
        else if (next.points == own.points) words.SetText("Event|Level", next.name);
        else words.SetText("Event|Ahead", next.name, next.points - own.points);
    }
}
