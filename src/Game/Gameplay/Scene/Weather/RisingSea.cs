/*
 * Draws the sea around the land that is still dry, and a line where its edge will be soon. Update
 * moves the waves and sets the opacity of the whole node; Draw then fills the water outwards from
 * the edge and lays the shore bands over it. Both ask the same shore object for the current and
 * the coming land. The flood corners are rewritten at each drawing, while their colours are
 * computed once and must keep the same order.
 */
using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>The sea that floods a shrinking map. A pale line on the land shows how far the sea will soon reach.</summary>
internal sealed class RisingSea(GameplayComponent root) : Node
{
    private const float WaveHeight = 17;

    /// <summary>The sea fades in while the area that remains dry shrinks by this much.</summary>
    private const float Rise = 60;

    private readonly GroundStyle style = root.camera.ground.scenery.style;
    private readonly BattleRoyalEdge shore = new(root.perception.frame, WaveHeight);
    private readonly Vector2[] flood = new Vector2[6 * BattleRoyalEdge.Steps];
    private readonly Color[] floodColors = FindFloodColors(root.camera.ground.scenery.style.deepWater);

    protected override void Update(float elapsed)
    {
        shore.Update(elapsed);
        // Zero while the coming land is as large as the first. If it is 30 smaller in both
        // directions, the difference is 42.4 long and the alpha about 0.71.
        alpha = float.Clamp((root.perception.frame.first.size - shore.FindSoon().size).magnitude / Rise, 0, 1);
    }

    protected override void Draw(Painter painter)
    {
        var (dry, soon) = (shore.FindNow(), shore.FindSoon());
        // The water comes first, then the bands from wide to narrow, because each would otherwise
        // cover the narrower ones.
        Flood(painter, dry);
        if (soon.width < dry.width) PaintShore(painter, soon, Color.white.WithAlpha(0.5f), 6, lag: 0);
        PaintShore(painter, dry, style.deepWater.WithAlpha(0.35f), 130, lag: 0.1f);
        PaintShore(painter, dry, style.deepWater.WithAlpha(0.6f), 80, lag: 0.05f);
        PaintShore(painter, dry, style.water.WithAlpha(0.8f), 34, lag: 0.12f);
        PaintShore(painter, dry, Color.white.WithAlpha(0.95f), 12, lag: 0);
    }

    /// <summary>Draws the water around the dry land. Further out, the water is less transparent.</summary>
    private void Flood(Painter painter, Rect dry)
    {
        var (view, middle) = (root.camera.view, dry.center);
        // Longer than the way from the middle of the land to any corner of the view, so the outer
        // rim stays out of sight even when the camera is far off.
        var horizon = view.size.magnitude + Vector2.Distance(view.center, middle) + dry.size.magnitude;
        var edge = shore.Surround(dry);
        for (var i = 0; i < BattleRoyalEdge.Steps; i++)
        {
            var (from, to) = (edge[i], edge[i + 1]);
            var farFrom = middle + (from - middle).normalized * horizon;
            var farTo = middle + (to - middle).normalized * horizon;
            // Two triangles that share the side between to and farFrom. FindFloodColors lists
            // shallow for edge corners and deep for far ones in this very order.
            ReadOnlySpan<Vector2> corners = [from, to, farFrom, to, farTo, farFrom];
            corners.CopyTo(flood.AsSpan(i * corners.Length));
        }
        painter.Triangles(flood, floodColors);
    }

    private void PaintShore(Painter painter, Rect land, Color color, float width, float lag) => painter.Line(shore.Surround(land, lag), color, width);

    private static Color[] FindFloodColors(Color water)
    {
        var (deep, shallow) = (water.WithAlpha(0.96f), water.WithAlpha(0.88f));
        return [.. Enumerable.Repeat<Color[]>([shallow, shallow, deep, shallow, deep, deep], BattleRoyalEdge.Steps).SelectMany(corners => corners)];
    }
}
