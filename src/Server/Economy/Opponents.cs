using VL2.Managers;

namespace Server.Economy;

/// <summary>The computer players whom people meet when nobody else is there.</summary>
public sealed class Opponents
{
    public required string[] names;

    /// <summary>How well they play against whom: each from a rating on. Between two of these ratings chance decides.</summary>
    public required Step[] strength;

    public AIComplexity Choose(int rating, Random chance)
    {
        var next = Array.FindIndex(strength, step => step.rating > rating);
        if (next < 0) return strength[^1].complexity;
        var (from, to) = (strength[int.Max(0, next - 1)], strength[next]);
        return chance.Next(from.rating, to.rating) < rating ? to.complexity : from.complexity;
    }

    public sealed class Step
    {
        public required int rating;
        public required AIComplexity complexity;
    }
}
