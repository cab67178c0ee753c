using System.Runtime.InteropServices;
using KX;
using Stage.Drawing;

namespace VL2.Views.Ground;

/// <summary>Lies over the whole land, as mist or as darkness, and is wiped away in soft spots.</summary>
internal abstract class Veil(Pictures pictures) : GroundImage(GroundFrame.land, Detail)
{
    /// <summary>It is soft, so a fraction of the screen's pixels serves.</summary>
    private const float Detail = 0.25f;

    private readonly Picture spot = pictures.Get("effect/sight");
    private readonly List<Quad> spots = [];

    protected abstract Color color { get; }

    /// <summary>Asked for each picture.</summary>
    protected abstract void WipeSpots();

    /// <param name="strength">1 wipes it away altogether.</param>
    protected void Wipe(Vector2 place, float strength, float size = 1)
        => spots.Add(new() { picture = spot, position = place, scale = new(size, size), color = Color.white.WithAlpha(strength) });

    protected override void Update(float elapsed) => Repaint();

    protected override void Paint(Painter painter)
    {
        spots.Clear();
        WipeSpots();
        painter.Fill(GroundFrame.land, color);
        painter.Erase(CollectionsMarshal.AsSpan(spots));
    }
}
