using KX;
using VL2.Views.Ground;

namespace VL2.Gameplay.Modules.FogOfWar;

/// <summary>
/// How well each place of the land is seen, in cells. What comes into sight does so at once; what is lost from sight fades. All
/// that looks is seen from above at an angle, so a round sight is half as high as it is wide, and so are the cells.
/// </summary>
/// <param name="fadeTime">The seconds until a place that nobody sees any more is dark.</param>
public sealed class Sight(float fadeTime)
{
    private const float CellWidth = 60, CellHeight = CellWidth * GroundFrame.Tilt;

    /// <summary>From so much on, enemies can be recognised.</summary>
    private const float Recognisable = 0.4f;

    private const float AppearTime = 0.2f;

    /// <summary>A sight ends softly over so many cells.</summary>
    private const float Edge = 1.5f;

    private static readonly Rect land = GroundFrame.land;
    private static readonly int width = (int)(land.width / CellWidth) + 1, height = (int)(land.height / CellHeight) + 1;

    private readonly float[] seen = new float[width * height];
    private readonly float[] revealed = new float[width * height];

    public bool IsVisible(Vector2 place)
    {
        var (x, y) = ((int)((place.x - land.xMin) / CellWidth), (int)((place.y - land.yMin) / CellHeight));
        return x >= 0 && y >= 0 && x < width && y < height && seen[x + y * width] >= Recognisable;
    }

    /// <summary>Somebody looks around here in this frame.</summary>
    public void Reveal(Vector2 place, float radius)
    {
        var (x, y, range) = ((place.x - land.xMin) / CellWidth - 0.5f, (place.y - land.yMin) / CellHeight - 0.5f, radius / CellWidth);
        for (var j = int.Max(0, (int)MathF.Ceiling(y - range)); j <= float.Min(height - 1, y + range); j++)
            for (var i = int.Max(0, (int)MathF.Ceiling(x - range)); i <= float.Min(width - 1, x + range); i++)
            {
                var distance = MathF.Sqrt((i - x) * (i - x) + (j - y) * (j - y));
                ref var cell = ref revealed[i + j * width];
                cell = float.Max(cell, float.Min(1, (range - distance) / Edge));
            }
    }

    /// <summary>All have looked around: what they see clears up, and the rest grows dark.</summary>
    public void Advance(float elapsed)
    {
        for (var i = 0; i < seen.Length; i++)
            seen[i] = float.Clamp(revealed[i], seen[i] - elapsed / fadeTime, seen[i] + elapsed / AppearTime);
        Array.Clear(revealed);
    }

    /// <summary>Calls for every cell of which anything is seen, with its middle.</summary>
    public void ForEachSeen(Action<Vector2, float> show)
    {
        for (var i = 0; i < seen.Length; i++)
            if (seen[i] > 0) show(new(land.xMin + (i % width + 0.5f) * CellWidth, land.yMin + (i / width + 0.5f) * CellHeight), seen[i]);
    }
}
