using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Boards;

/// <summary>Somebody's place. The first three stand on a medal.</summary>
internal sealed class PlaceComponent : WindowComponent
{
    public const float Width = 58;

    private static readonly Color[] medals = [Color.Parse("#ffcf45"), Color.Parse("#c9d3d9"), Color.Parse("#d99058")];

    private readonly TextComponent number = new() { role = TextRole.Number, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private int place;

    public PlaceComponent() => Add(number);

    /// <param name="place">The place; 0 for none yet.</param>
    public void SetInfo(int place)
    {
        this.place = place;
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
