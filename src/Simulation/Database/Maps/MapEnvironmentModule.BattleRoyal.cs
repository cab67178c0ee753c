using KX;

namespace VL2.Database.Map;

public sealed partial class MapEnvironmentModule
{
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
