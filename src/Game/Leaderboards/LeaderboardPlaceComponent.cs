using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Leaderboards;

/// <summary>A place in a ranking. The first three have a medal.</summary>
internal sealed class LeaderboardPlaceComponent : WindowComponent
{
    public const float Width = 58;

    /// <summary>How far the number of gained places extends below this component, so that it doesn't cover the place itself.</summary>
    private const float ChangeOverlap = 12;

    private static readonly Color[] medals = [Color.Parse("#ffcf45"), Color.Parse("#c9d3d9"), Color.Parse("#d99058")];

    /// <summary>The colour of the number of gained places.</summary>
    private static readonly Color better = Color.Parse("#c4f08e");

    private readonly TextComponent number = new() { role = TextRole.Number, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly TextComponent change = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private int place;

    public LeaderboardPlaceComponent()
    {
        layout = StackLayout.instance;
        Add(number);
        Add(change.Align(Align.Stretch, Align.End).Margin((0, 0, 0, -ChangeOverlap)));
    }

    /// <param name="place">The player's place; 0 for none.</param>
    /// <param name="gained">The number of places gained; negative if some were lost.</param>
    public void SetInfo(int place, int gained = 0)
    {
        this.place = place;
        change.active = gained != 0;
        change.SetValue(gained, "{0:+#;\u2212#}");
        change.color = gained > 0 ? better : Theme.tooExpensive;
        if (place > 0) number.SetValue(place);
        else number.SetValue("\u2013");
    }

    protected override void Draw(Painter painter)
    {
        if (place < 1 || place > medals.Length) return;
        var width = MathF.Min(size.x, size.y) - 4;
        var disc = new Rect((size.x - width) / 2, (size.y - width) / 2, width, width);
        painter.Fill(disc, medals[place - 1], width / 2);
        painter.Stroke(disc, Theme.outline, Theme.line, width / 2);
    }
}
