using VL2.Managers;

namespace VL2.Matches;

/// <param name="strength">Of the computer players who were beaten.</param>
public sealed record Victory(AIComplexity strength, int seconds)
{
    /// <summary>Nobody as strong was ever beaten there: the map gets a new mark.</summary>
    public bool isFirst { get; init; }

    /// <summary>It took less time than all victories over such players there.</summary>
    public bool isFastest { get; init; }
}
