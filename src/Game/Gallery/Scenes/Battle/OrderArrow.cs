/*
 * Draws a curved arrow as two ribbons, which are cleared and refilled with 61 points in every
 * update. Both follow the same places, and the edge is 10 wider than the band.
 */
using KX;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Shows where units were sent: an arrow in their colour that leaps over the land, with light running along it.</summary>
internal sealed class OrderArrow : Node
{
    private const int Points = 60;
    private const int HeadPoints = 5;

    private readonly Vector2 from;
    private readonly Vector2 to;
    private readonly Color color;
    private readonly Ribbon edge;
    private readonly Ribbon band;
    private float time;

    public OrderArrow(Vector2 from, Vector2 to, Color color)
    {
        (this.from, this.to, this.color) = (from, to, color);
        edge = Add(new Ribbon());
        band = Add(new Ribbon());
    }

    protected override void Update(float elapsed)
    {
        time += elapsed;
        edge.Clear();
        band.Clear();
        for (var i = 0; i <= Points; i++) AddPoint(i / (float)Points, Points - i);
    }

    private void AddPoint(float along, int left)
    {
        // The factor 4 * along * (1 - along) is 0 at both ends and 1 halfway, where the arc adds
        // 110.
        var place = Vector2.Lerp(from, to, along) + new Vector2(0, 4 * along * (1 - along) * 110);
        // The head narrows from 48 through 36, 24 and 12 to 0 at the target. Before it, the shaft
        // widens from 8 to about 17.
        var width = left < HeadPoints ? left * 12 : 8 + 10 * along;
        var light = MathF.Pow(0.5f + 0.5f * MathF.Sin((along * 5 - time) * MathF.Tau), 4);
        var appears = float.Clamp(along * 5, 0, 1);
        edge.Add(place, width + 10, Theme.outline.WithAlpha(appears));
        band.Add(place, width, Color.Lerp(color, Color.white, light * 0.5f).WithAlpha(appears));
    }
}
