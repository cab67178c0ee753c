using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Map;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Gameplay.Summary;

/// <summary>A panel with the summary of a match.</summary>
internal sealed class MatchSummaryPanel : PanelComponent
{
    public const float Width = 940;

    public MatchSummaryPanel(PlayedMatch match) : base(PanelKind.Wood)
    {
        padding = (14, 14, 14, 23);
        this.MaxWidth(Width);
        Add(new PanelComponent { padding = (20, 12) }).Add(new ScrollComponent(new MatchStatisticsComponent(match)));
    }
}

/// <summary>The statistics of each side of a match, and a chart of the armies.</summary>
internal sealed class MatchStatisticsComponent : WindowComponent
{
    private const float ChartHeight = 60;

    public MatchStatisticsComponent(PlayedMatch match)
    {
        layout = LineLayout.Column(Theme.gap);
        var info = new MapInfoComponent(match);
        if (!WindowSystem.isScreenLow) AddPart(info); // low screens have it at the end, so that two sides can be compared without scrolling
        var captions = AddPart(new Group { layout = LineLayout.Row(Theme.gap) });
        captions.Add(new Group().Grow());
        foreach (var key in new LocalizationKey[] { "Match|Taken", "Match|Lost", "Match|Trained", "Match|Fallen" })
            captions.AddPart(CreateCaption(key));
        var sides = AddPart(new Group { layout = LineLayout.Column(Theme.smallGap) });
        foreach (var (place, player) in match.players.Index())
        {
            if (match.mode == Mode.COOP && place > 0 && !match.ArePartners(player, match.players[place - 1]))
                sides.AddPart(new TeamDividerComponent().Margin((0, -6)));
            sides.AddPart(new SideStatisticsComponent()).SetSide(match, player, match.IsAlly(player));
        }
        var chart = AddPart(new Group().Grow());
        chart.AddPart(new ArmyChartComponent(match).MinHeight(ChartHeight));
        chart.AddPart(new TextComponent { role = TextRole.Button }
            .Align(Align.Start, Align.End).Margin((Theme.gap, 4)))
            .SetText("Match|Armies");
        chart.AddPart(new TextComponent { role = TextRole.Button, valueFormat = ValueFormat.Seconds }
            .Align(Align.End, Align.End).Margin((Theme.gap, 4))).SetValue((int)match.GetSeconds());
        if (info.parent == null) AddPart(info);
    }

    /// <summary>A line between two teams.</summary>
    private sealed class TeamDividerComponent : WindowComponent
    {
        public TeamDividerComponent() => box.minimum = new(0, 3);

        protected override void Draw(Painter painter) => painter.Fill(rect, Theme.paleInk.WithAlpha(0.5f), 1.5f);
    }

    private static TextComponent CreateCaption(LocalizationKey key)
    {
        var caption = new TextComponent { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };
        caption.Width(SideStatisticsComponent.NumberWidth);
        caption.SetText(key);
        return caption;
    }
}

/// <summary>The map and rules of a match, and its id.</summary>
internal sealed class MapInfoComponent : WindowComponent
{
    public MapInfoComponent(PlayedMatch match)
    {
        layout = LineLayout.Row(Theme.gap);
        var header = match.FindMap()!;
        Add(CreateText(TextRole.Strong)).SetText(header.GetTitle());
        Add(CreateText(TextRole.Small).Grow()).SetText(WinModeInfo.Find(match.winMode, header).title);
        if (match.matchId > 0) Add(new MatchIdCopyButtonComponent(match.matchId));
    }

    private static TextComponent CreateText(TextRole role)
        => new TextComponent { role = role, maxLines = 1, bestFit = true }.Align(Align.Center);
}

/// <summary>The statistics of one side.</summary>
internal sealed class SideStatisticsComponent : WindowComponent
{
    public const float NumberWidth = 108;

    private static readonly Key[][] counts =
    [
        [Key.PointsCatched],
        [Key.PointsLost],
        [Key.UnitsProduceCount],
        PlayerStatistic.losses,
    ];

    private static float portraitSize => WindowSystem.isScreenLow ? 44 : 56;

    private readonly SidePortrait portrait = new();
    private readonly TextComponent title = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
    private readonly TextComponent[] numbers = Array.ConvertAll(counts,
        _ => new TextComponent { role = TextRole.Number, textAlign = TextAlign.Center });

    public SideStatisticsComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        Add(portrait.Size(portraitSize, portraitSize).Align(Align.Center));
        Add(title.Grow());
        foreach (var number in numbers) Add(number.Width(NumberWidth).Align(Align.Center));
    }

    public void SetSide(PlayedMatch match, PlayedMatch.Player side, bool isAlly)
    {
        portrait.SetSide(match, side, isAlly);
        title.SetText(() => match.GetName(side));
        for (var i = 0; i < counts.Length; i++)
        {
            numbers[i].SetValue(0);
            numbers[i].SetValue(MathF.Round(counts[i].Sum(key => side.values.Get(key))), countUp: true);
        }
    }
}
