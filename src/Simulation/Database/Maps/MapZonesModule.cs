using KX;

namespace VL2.Database.Map;

/// <summary>Areas that affect units, for example by slowing them down or hiding them.</summary>
public sealed class MapZonesModule : MapModuleBase
{
    /// <summary>The minimum width and height of a cell of <see cref="ZoneCoverageDetails"/>.</summary>
    private const float CellSize = 10;

    /// <summary>The number of samples along each side of a cell.</summary>
    private const int SamplesPerCell = 16;

    /// <summary>The width of one of the <see cref="squares"/>.</summary>
    private const float SquareSize = 50;

    public List<ZoneInfo> list = [];

    /// <summary>For each square of the map, the zone grids that touch it. Most squares have none, which makes searches fast.</summary>
    private ZoneCoverageDetails[][] squares = [];
    private Vector2 firstSquare;
    private int squareColumns;

    /// <summary>The grids of the zones that units can enter, calculated when a battle loads the map.</summary>
    public List<ZoneCoverageDetails> zoneCoverages { get; private set; } = [];

    public void ScanCoverages()
    {
        zoneCoverages = [.. list.Where(zone => (zone.zoneType & ZoneType.Obstacle) == 0)
            .Select(CreateZoneCoverageDetails).OfType<ZoneCoverageDetails>()];
        BuildSquares();
    }

    /// <summary>
    /// Returns the number by which the zones at a place divide the speed of units, and the types of these zones. This is called very often, so it
    /// uses grids instead of polygons.
    /// </summary>
    public float GetSlowdownCoefficient(Vector2 position, MapSeason season, out ZoneType zoneType)
    {
        var factor = 1f;
        zoneType = ZoneType.None;
        foreach (var grid in FindZonesNear(position))
        {
            var zone = grid.zone;
            if (season == MapSeason.Winter && (zone.zoneType & ZoneType.Water) != 0) continue;
            var coverage = grid.GetCoverage(position);
            if (coverage < 0.5f) continue;
            zoneType |= zone.zoneType;
            if ((zone.zoneType & ZoneType.Slowdown) != 0) factor *= Arithmetic.Lerp(1, zone.slowdownValue, coverage);
        }
        return factor;
    }

    /// <summary>Creates the grid of a zone. Returns null if the zone is narrower or lower than a cell.</summary>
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
    /// Counts the samples inside the zone on one line. The line is inside the zone between its first and second crossing of the border, between the
    /// third and the fourth, and so on.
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

    private ZoneCoverageDetails[] FindZonesNear(Vector2 position)
    {
        var (column, row) = FindSquare(position);
        var square = row * squareColumns + column;
        return (uint)column < (uint)squareColumns && (uint)square < (uint)squares.Length ? squares[square] : [];
    }

    private (int column, int row) FindSquare(Vector2 position)
        => ((int)((position.x - firstSquare.x) / SquareSize), (int)((position.y - firstSquare.y) / SquareSize));

    private void BuildSquares()
    {
        (squares, squareColumns) = ([], 0);
        if (zoneCoverages.Count == 0) return;
        firstSquare = zoneCoverages.Select(grid => GetCorners(grid).lower).Aggregate(Vector2.Min);
        var (columns, rows) = FindSquare(zoneCoverages.Select(grid => GetCorners(grid).upper).Aggregate(Vector2.Max));
        squareColumns = columns + 1;
        squares = [.. Enumerable.Repeat<ZoneCoverageDetails[]>([], squareColumns * (rows + 1))];
        foreach (var grid in zoneCoverages) AddToSquares(grid);
    }

    private void AddToSquares(ZoneCoverageDetails grid)
    {
        var (lower, upper) = GetCorners(grid);
        var ((left, bottom), (right, top)) = (FindSquare(lower), FindSquare(upper));
        for (var row = bottom; row <= top; row++)
            for (var column = left; column <= right; column++)
                squares[row * squareColumns + column] = [.. squares[row * squareColumns + column], grid];
    }

    /// <summary>The corners of a grid, moved out a little, so that rounding never leaves out a square that the grid touches.</summary>
    private static (Vector2 lower, Vector2 upper) GetCorners(ZoneCoverageDetails grid)
        => (grid.center - grid.size / 2 - Vector2.one, grid.center + grid.size / 2 + Vector2.one);

    public sealed class ZoneInfo
    {
        public ZoneType zoneType = ZoneType.BlindZone;

        /// <summary>The speed of a unit fully inside is divided by this.</summary>
        public float slowdownValue = 1;
        public Vector2[] points = [];

        public Polygon polygon => new([.. points]);

        public bool IsPointInside(Vector2 point) => Polygon.Contains(points, point);
    }

    /// <summary>A grid over a zone, for fast lookups of whether a place is inside the zone.</summary>
    public sealed class ZoneCoverageDetails
    {
        public required ZoneInfo zone;
        public Vector2 center;
        public Vector2 size;

        /// <summary>
        /// How much of each cell is inside the zone, from 0 for nothing to 255 for all of it. The first index counts the columns from the left, the
        /// second one the rows from the bottom.
        /// </summary>
        public required byte[,] columns;

        /// <summary>How much of the cell at a place is inside the zone, from 0 for nothing to 1 for all of it.</summary>
        public float GetCoverage(Vector2 position)
        {
            var fromCorner = position - center + size / 2;
            if (!(fromCorner.x >= 0 && fromCorner.y >= 0 && fromCorner.x <= size.x && fromCorner.y <= size.y)) return 0;
            return columns[CellAt(fromCorner.x / size.x, 0), CellAt(fromCorner.y / size.y, 1)] / 255f;
        }

        private int CellAt(float part, int dimension)
        {
            var count = columns.GetLength(dimension);
            return int.Min((int)(part * count), count - 1);
        }
    }
}
