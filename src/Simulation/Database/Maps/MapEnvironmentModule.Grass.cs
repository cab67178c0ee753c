using KX;

namespace VL2.Database.Map;

public sealed partial class MapEnvironmentModule
{
    /// <summary>Which pieces of which routes lead through grass, cell by cell.</summary>
    public sealed class Grass
    {
        public List<Route> items = [];

        public sealed class Route
        {
            public int routeIndex;
            public Item[] items = [];
        }

        public sealed class Item
        {
            public Vector2Int position;
            public DistanceData[] distanceItems = [];

            public struct DistanceData
            {
                public int splineId;
                public float from;
                public float to;
            }
        }
    }

    /// <summary>How the playable part of the map shrinks in a battle royal.</summary>
    public sealed class BattleRoyal
    {
        public Element[]? startPositions;
        public Element[]? points;
        public uint addTicksForSuddenDeath;

        public sealed class Element
        {
            public long durationInTicks;
            public long durationToNext;
            public int nextIndex;
            public Rect rect;
        }
    }
}
