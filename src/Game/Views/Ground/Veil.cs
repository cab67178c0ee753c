using KX;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Views.Ground;

/// <summary>Lies over the whole land, as mist or as darkness, and is wiped away in soft spots.</summary>
internal abstract class Veil(Pictures pictures) : Node
{
    /// <summary>It is soft, so a fraction of the screen's pixels serves.</summary>
    private const float Detail = 0.15f;

    private readonly Target veil = new(GroundFrame.land.size, Detail);
    private readonly Picture spot = pictures.Get("effect/sight");
    private Quad[] spots = new Quad[256];
    private int count;

    protected abstract Color color { get; }

    /// <summary>Asked for each picture.</summary>
    protected abstract void WipeSpots();

    /// <param name="strength">1 wipes it away altogether.</param>
    protected void Wipe(Vector2 place, float strength, float size = 1)
    {
        if (count == spots.Length) Array.Resize(ref spots, count * 2);
        var land = GroundFrame.land;
        spots[count++] = new()
        {
            // On the image y grows downwards
            picture = spot, position = new(place.x - land.xMin, land.yMax - place.y), scale = new(size, size), color = Color.white.WithAlpha(strength),
        };
    }

    protected override void Draw(Painter painter)
    {
        count = 0;
        WipeSpots();
        painter.BeginTarget(veil);
        painter.Fill(new(0, 0, veil.size.x, veil.size.y), Color.white);
        painter.Erase(spots.AsSpan(0, count));
        painter.EndTarget();
        painter.Draw(veil, GroundFrame.land, color);
    }

    protected override void OnDestroyed() => veil.Dispose();
}
