using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Map;

namespace VL2.Gameplay.Story;

/// <summary>What became of each side of a match, and how its armies grew and shrank meanwhile.</summary>
internal sealed class StoryComponent : WindowComponent
{
    private const float ChartHeight = 60;

    public StoryComponent(PlayedMatch match)
    {
        layout = new LineLayout(true, Theme.gap);
        AddPart(new MapInfoComponent(match));
        var captions = AddPart(new Group { layout = new LineLayout(false, Theme.gap) });
        captions.Add(new Group().Grow());
        foreach (var key in new LocalizationKey[] { "Match|Taken", "Match|Lost", "Match|Trained", "Match|Fallen" })
            captions.AddPart(CreateCaption(key));
        var sides = AddPart(new Group { layout = new LineLayout(true, Theme.smallGap) });
        foreach (var (place, player) in match.players.Index())
        {
            if (match.mode == Mode.COOP && place > 0 && !match.ArePartners(player, match.players[place - 1]))
                sides.AddPart(new BorderComponent().Margin((0, -6)));
            sides.AddPart(new SideComponent()).SetSide(match, player, match.IsAlly(player));
        }
        var chart = AddPart(new Group().Grow());
        chart.AddPart(new ArmyChartComponent(match).MinHeight(ChartHeight));
        chart.AddPart(new TextComponent { role = TextRole.Button }
            .Align(Align.Start, Align.End).Margin((Theme.gap, 4)))
            .SetText("Match|Armies");
        chart.AddPart(new TextComponent { role = TextRole.Button, valueFormat = ValueFormat.Seconds }
            .Align(Align.End, Align.End).Margin((Theme.gap, 4))).SetValue((int)match.GetSeconds());
    }

    /// <summary>Between two teams.</summary>
    private sealed class BorderComponent : WindowComponent
    {
        public BorderComponent() => box.minimum = new(0, 3);

        protected override void Draw(Painter painter) => painter.Fill(rect, Theme.paleInk.WithAlpha(0.5f), 1.5f);
    }

    private static TextComponent CreateCaption(LocalizationKey key)
    {
        var caption = new TextComponent { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };
        caption.Width(SideComponent.NumberWidth);
        caption.SetText(key);
        return caption;
    }
}
