using KX;

namespace VL2.Database.Map;

/// <summary>Areas that slow units down, hide them or keep them out.</summary>
public sealed partial class MapZonesModule : MapModuleBase
{
    public List<ZoneInfo> list = [];
    public List<ZoneCoverageDetails> zoneCoverages = [];

    public sealed partial class ZoneInfo
    {
        public ZoneType zoneType = ZoneType.BlindZone;

        /// <summary>The speed of a unit fully inside, as a factor.</summary>
        public float slowdownValue = 1;
        public Vector2[] points = [];
    }

    /// <summary>A grid over a zone that tells quickly how far a place lies inside it.</summary>
    public sealed partial class ZoneCoverageDetails
    {
        public int index;
        public Vector2 center;
        public Vector2 size;

        /// <summary>From left to right.</summary>
        public List<ColumnCoverageDetails> columns = [];

        public sealed class ColumnCoverageDetails
        {
            /// <summary>From bottom to top; 0 is outside, 255 fully inside.</summary>
            public List<byte> coverage = [];
        }
    }
}
