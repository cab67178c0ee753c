using KX;

namespace VL2.Database.Map;

/// <summary>What the zones do to a unit that stands somewhere. Many ask in every tick: grids answer, not polygons.</summary>
public sealed partial class MapZonesModule
{
    /// <summary>The grids of all zones that units can enter. Derived when a battle loads the map.</summary>
    public List<ZoneCoverageDetails> zoneCoverages { get; private set; } = [];

    public void ScanCoverages()
    {
        zoneCoverages = [.. list.Where(zone => (zone.zoneType & ZoneType.Obstacle) == 0)
            .Select(CreateZoneCoverageDetails).OfType<ZoneCoverageDetails>()];
        LaySquares();
    }

    /// <summary>By what speeds are divided there, and what the zones are. In winter all water is frozen.</summary>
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

    /// <summary>A grid over a zone that tells quickly how far a place lies inside it.</summary>
    public sealed class ZoneCoverageDetails
    {
        public required ZoneInfo zone;
        public Vector2 center;
        public Vector2 size;

        /// <summary>From left to right, and in each from bottom to top; 0 is outside, 255 fully inside.</summary>
        public required byte[,] columns;

        /// <summary>From 0 outside to 1 fully inside.</summary>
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
