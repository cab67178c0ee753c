using KX;
using VL2.Views.Ground;

namespace VL2.Gameplay.Modules.FogOfWar;

/// <summary>
/// Stores in a grid how visible each position of the land is. New areas become visible within a moment, and areas that are no longer seen fade. The
/// cells are half as high as wide, because the land is seen from above at an angle.
/// </summary>
public sealed class VisibilityGrid
{
    private const float CellWidth = 60, CellHeight = CellWidth * GroundCoordinates.Tilt;

    /// <summary>The lowest visibility at which a position counts as visible.</summary>
    private const float Recognisable = 0.4f;

    private const float AppearTime = 0.2f;

    /// <summary>The width of the soft edge of a revealed area, in cells.</summary>
    private const float Edge = 1.5f;

    private readonly float fadeTime;
    private readonly int height;
    private readonly float[] cells;
    private readonly float[] revealed;

    /// <param name="land">The whole area that could become visible.</param>
    /// <param name="fadeTime">Seconds until an area that is no longer seen has faded completely.</param>
    public VisibilityGrid(Rect land, float fadeTime)
    {
        this.fadeTime = fadeTime;
        width = (int)MathF.Ceiling(land.width / CellWidth);
        height = (int)MathF.Ceiling(land.height / CellHeight);
        this.land = new(land.x, land.y, width * CellWidth, height * CellHeight);
        (cells, revealed) = (new float[width * height], new float[width * height]);
    }

    /// <summary>The area that the cells cover.</summary>
    public Rect land { get; }

    /// <summary>The number of cells in a row.</summary>
    public int width { get; }

    /// <summary>The visibility of each cell, from 0 to 1, in rows from the lower left.</summary>
    public ReadOnlySpan<float> seen => cells;

    public bool IsVisible(Vector2 position)
    {
        var x = (int)((position.x - land.xMin) / CellWidth);
        var y = (int)((position.y - land.yMin) / CellHeight);
        return x >= 0 && y >= 0 && x < width && y < height && seen[x + y * width] >= Recognisable;
    }

    /// <summary>Marks the area around a position as seen in this frame.</summary>
    public void Reveal(Vector2 position, float radius)
    {
        var x = (position.x - land.xMin) / CellWidth - 0.5f;
        var y = (position.y - land.yMin) / CellHeight - 0.5f;
        var range = radius / CellWidth;
        for (var j = int.Max(0, (int)MathF.Ceiling(y - range)); j <= float.Min(height - 1, y + range); j++)
            for (var i = int.Max(0, (int)MathF.Ceiling(x - range)); i <= float.Min(width - 1, x + range); i++)
            {
                var distance = MathF.Sqrt((i - x) * (i - x) + (j - y) * (j - y));
                ref var cell = ref revealed[i + j * width];
                cell = float.Max(cell, float.Min(1, (range - distance) / Edge));
            }
    }

    /// <summary>Applies what was revealed in this frame: it becomes visible, and the rest fades.</summary>
    public void Advance(float elapsed)
    {
        for (var i = 0; i < cells.Length; i++)
            cells[i] = float.Clamp(revealed[i], cells[i] - elapsed / fadeTime, cells[i] + elapsed / AppearTime);
        Array.Clear(revealed);
    }
}
