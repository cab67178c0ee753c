/*
 * Lets a condition store its operator as data and apply it later, with the player's own value on
 * the left.
 */
namespace VL2.Database.CustomRules;

/// <summary>How a value of the player has to compare to another value.</summary>
public enum Comparison
{
    Equal,
    NotEqual,
    Less,
    Greater,
    LessOrEqual,
    GreaterOrEqual,
}

internal static class ComparisonExt
{
    /// <summary>
    /// Equality is exact, without tolerance, and a value outside the enum gives false.
    /// </summary>
    public static bool Holds(this Comparison comparison, float own, float other) => comparison switch
    {
        Comparison.Equal => own == other,
        Comparison.NotEqual => own != other,
        Comparison.Less => own < other,
        Comparison.Greater => own > other,
        Comparison.LessOrEqual => own <= other,
        Comparison.GreaterOrEqual => own >= other,
        _ => false,
    };
}
