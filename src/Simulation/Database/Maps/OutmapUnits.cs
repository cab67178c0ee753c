using VL2.Managers;

namespace VL2.Database.Map;

/// <summary>Armies that come from outside the map at set times.</summary>
public sealed class OutmapUnits
{
    public float timerRepeatDuration = -1;
    public int sourcePointsIndexFrom = -1;
    public MoveAction[]? moveActions;
    public ComplexityItem? defaultItem;
    public ComplexityItem[] items = [];

    public ComplexityItem? GetByComplexity(AIComplexity complexity)
        => items.FirstOrDefault(item => item.complexity == complexity)
            ?? items.FirstOrDefault(item => item.complexity == AIComplexity.Any)
            ?? defaultItem;

    public sealed class ComplexityItem
    {
        public AIComplexity complexity;
        public float timerRepeatDuration = -1;
        public int sourcePointsIndexFrom = -1;
        public MoveAction[]? moveActions;
    }

    public sealed class MoveAction
    {
        public float time;
        public int from;
        public int to;
        public int count;
    }
}
