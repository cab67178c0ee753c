using VL2.Database.Values;
using VL2.Managers;

namespace VL2.Database.Map;

/// <summary>Armies that come from outside the map at set times. Each difficulty can have its own.</summary>
public sealed class OutmapUnits
{
    public ComplexityItem? defaultItem;
    public ComplexityItem[] items = [];

    /// <summary>How many points are on the map; <c>int.MaxValue</c> if all are. The other points come after them in the list.</summary>
    public int countOnMap => items.Append(defaultItem).Min(item => item is { sourcePointsIndexFrom: >= 0 and var first } ? first : int.MaxValue);

    public ComplexityItem? GetByComplexity(AIComplexity complexity)
        => items.FirstOrDefault(item => item.complexity == complexity)
            ?? items.FirstOrDefault(item => item.complexity == AIComplexity.Any)
            ?? defaultItem;

    public sealed class ComplexityItem
    {
        public AIComplexity complexity;

        /// <summary>Seconds after which the whole list of armies starts again; 0 or less for never.</summary>
        public float timerRepeatDuration = -1;

        /// <summary>The index of the first point outside of the map; -1 if there is none.</summary>
        [PointIndex] public int sourcePointsIndexFrom = -1;
        public MoveAction[]? moveActions;
    }

    /// <summary>An army, and how many seconds after the start of the schedule it sets out.</summary>
    public sealed class MoveAction
    {
        public float time;
        [PointIndex] public int from;
        [PointIndex] public int to;
        [Limits(0, 1000)] public int count;
    }
}
