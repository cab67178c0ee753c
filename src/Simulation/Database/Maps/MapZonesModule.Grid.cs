using KX;

namespace VL2.Database.Map;

public sealed partial class MapZonesModule
{
    private const float CellSize = 10;

    /// <summary>In each direction of a cell.</summary>
    private const int SamplesPerCell = 16;

    /// <summary>Lays a grid over the zone. One smaller than a cell has none.</summary>
    public static ZoneCoverageDetails? CreateZoneCoverageDetails(ZoneInfo zone)
    {
        zone.polygon.GetBound(out var center, out var size);
        int columns = (int)(size.x / CellSize), rows = (int)(size.y / CellSize);
        if (columns < 1 || rows < 1) return null;

        var samples = new int[columns, rows];
        var step = new Vector2(size.x / columns, size.y / rows) / SamplesPerCell;
        for (var line = 0; line < rows * SamplesPerCell; line++)
            CountInside(zone.points, center - size / 2 + new Vector2(0, line * step.y), step.x, samples, line / SamplesPerCell);

        var grid = new ZoneCoverageDetails { zone = zone, center = center, size = size, columns = new byte[columns, rows] };
        for (var column = 0; column < columns; column++)
            for (var row = 0; row < rows; row++)
                grid.columns[column, row] = (byte)(255 * samples[column, row] / (SamplesPerCell * SamplesPerCell));
        return grid;
    }

    /// <summary>
    /// Counts the samples inside on one line from left to right. Between the places where the line crosses the border, every
    /// second piece lies inside: there is no need to test each sample.
    /// </summary>
    private static void CountInside(Vector2[] corners, Vector2 start, float step, int[,] samples, int row)
    {
        var crossings = new List<int>();
        var last = samples.GetLength(0) * SamplesPerCell;
        for (var i = 0; i < corners.Length; i++)
        {
            Vector2 from = corners[i], to = corners[(i + 1) % corners.Length];
            if (from.y > start.y == to.y > start.y) continue;
            var x = from.x + (start.y - from.y) / (to.y - from.y) * (to.x - from.x);
            crossings.Add(int.Clamp((int)MathF.Ceiling((x - start.x) / step), 0, last));
        }
        foreach (var piece in crossings.Order().Chunk(2)) Count(piece[0], piece[1], samples, row);
    }

    private static void Count(int from, int to, int[,] samples, int row)
    {
        for (var column = from / SamplesPerCell; column * SamplesPerCell < to; column++)
        {
            var start = column * SamplesPerCell;
            samples[column, row] += int.Min(to, start + SamplesPerCell) - int.Max(from, start);
        }
    }
}
