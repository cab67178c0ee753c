namespace VL2.Gameplay.Modules;

/// <summary>An empty list for questions that are asked in each tick and nearly always find nothing: so that costs nothing.</summary>
internal static class EmptyList<T>
{
    public static readonly List<T> value = [];
}
