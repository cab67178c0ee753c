using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.Matches.Replays;

/// <summary>
/// A match that was played: where and when, by whom, and how it ended. One that can't be watched any more says why.
/// </summary>
public sealed class ReplaysItemComponent : ButtonComponent
{
    public const float Height = 128;

    private const float PictureWidth = 130, PortraitSize = 52, OutcomeWidth = 112, ClockSize = 22, DurationWidth = 44;

    private readonly MapPictureComponent picture = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent date = new() { role = TextRole.Small, maxLines = 1, bestFit = true };
    private readonly TextComponent duration = new() { role = TextRole.Small, valueFormat = ValueFormat.Seconds, maxLines = 1, bestFit = true };
    private readonly TextComponent note = new() { role = TextRole.Small, color = Theme.bad, maxLines = 1, bestFit = true };
    private readonly ListComponent sides = new() { template = CreatePortrait, layout = new LineLayout(false, Theme.smallGap) };
    private readonly TextComponent outcome = new() { role = TextRole.Strong, maxLines = 1, bestFit = true, textAlign = TextAlign.Center };

    public ReplaysItemComponent()
    {
        (kind, layout, padding) = (ButtonKind.Card, new LineLayout(false, Theme.gap), (12, 10, 20, 18));
        this.Margin((0, 0, 0, Theme.smallGap));
        Add(picture.Width(PictureWidth));
        var words = Add(new Group { layout = new LineLayout(true, 2) }.Grow().Align(Stage.Windows.Align.Center));
        words.Add(title);
        var line = words.Add(new Group { layout = new LineLayout(false, 6) });
        line.Add(date);
        line.Add(new ImageComponent { picture = "icon/clock" }
            .Size(ClockSize, ClockSize).Margin((Theme.smallGap, 0, 0, 0)).Align(Stage.Windows.Align.Center));
        line.Add(duration.MinWidth(DurationWidth));
        words.Add(note);
        Add(sides.Align(Stage.Windows.Align.Center));
        Add(outcome.Width(OutcomeWidth).Align(Stage.Windows.Align.Center));
        note.SetText("Replay|OtherRules");
    }

    public void SetMatch(Pictures pictures, PlayedMatch match)
    {
        var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.mapId == match.mapId);
        picture.active = map != null;
        if (map != null) picture.SetMap(pictures, map, match.winMode);
        title.SetText(map?.GetTitle() ?? default);
        date.SetValue(Describe(DateTimeOffset.FromUnixTimeMilliseconds(match.startBattleTime).LocalDateTime));
        duration.SetValue((int)match.GetSeconds());
        var players = Array.FindAll(match.players, player => player.isKnown);
        sides.Fill<SidePortrait>(players.Length, (side, index) => side.SetSide(match, players[index]));
        ShowOutcome(match);
        note.active = !ReplaysManager.IsValid(match);
        SetEnabledState(!note.active);
    }

    private static SidePortrait CreatePortrait() => new SidePortrait().Size(PortraitSize, PortraitSize);

    private void ShowOutcome(PlayedMatch match)
    {
        var winners = Array.FindAll(match.players, player => player.win);
        var (text, color) = winners.Length == 0 ? ("Replay|Undecided", Theme.paleInk)
            : Array.Exists(winners, player => player.isPerson) ? ("Match|Victory", Theme.good) : ("Match|Defeat", Theme.bad);
        outcome.SetValue(Winners.Describe(match) ?? Localization.Get(text));
        outcome.color = color;
    }

    private static string Describe(DateTime time) => (DateTime.UtcNow.ToLocalTime().Date - time.Date).Days switch
    {
        0 => Localization.Get("Replay|Today", $"{time:HH:mm}"),
        1 => Localization.Get("Replay|Yesterday", $"{time:HH:mm}"),
        _ => $"{time:yyyy-MM-dd, HH:mm}",
    };
}
