using Server.Economy;

namespace Server.People;

/// <summary>What those at a table play for, and for how long.</summary>
/// <param name="firstDay">By <see cref="Calendar"/>.</param>
/// <param name="score">What a match brings to rivals who aren't people, by the wins in a row with it; 0 for a defeat.</param>
internal sealed record Course(Contest rules, int firstDay, int days, Func<Random, int, int> score)
{
    /// <summary>So many matches of a day count, and of these only the best ones.</summary>
    public int battles { get; init; } = int.MaxValue;
    public int best { get; init; } = int.MaxValue;

    /// <summary>What the most eager rival begins with.</summary>
    public int start { get; init; }
}
