using VL2.Managers;

namespace Server.Economy;

/// <summary>The computer players whom people meet when nobody else is there.</summary>
public sealed class Opponents
{
    public required string[] names;

    /// <summary>How well they play against whom: each from a rating on. Between two of these ratings chance decides.</summary>
    public required Step[] strength;

    /// <summary>
    /// The levels of their heroes and cards when somebody is alone with them: what most people have by the time that their hero has such a rating.
    /// Between two of these ratings levels rise evenly. So whoever improves more than most feels it.
    /// </summary>
    public required Growth[] growth;

    public AIComplexity Choose(int rating, Random chance)
    {
        var next = Array.FindIndex(strength, step => step.rating > rating);
        if (next < 0) return strength[^1].complexity;
        var (from, to) = (strength[int.Max(0, next - 1)], strength[next]);
        return chance.Next(from.rating, to.rating) < rating ? to.complexity : from.complexity;
    }

    /// <param name="rating">Of the hero who fights against them.</param>
    public (int hero, int card) GetLevels(int rating)
    {
        var next = Array.FindIndex(growth, step => step.rating > rating);
        if (next < 1) return next < 0 ? (growth[^1].heroLevel, growth[^1].cardLevel) : (growth[0].heroLevel, growth[0].cardLevel);
        var (from, to) = (growth[next - 1], growth[next]);
        var part = (float)(rating - from.rating) / (to.rating - from.rating);
        return ((int)float.Lerp(from.heroLevel, to.heroLevel, part), (int)float.Lerp(from.cardLevel, to.cardLevel, part));
    }

    public sealed class Growth
    {
        public required int rating;
        public required int heroLevel;
        public required int cardLevel;
    }

    public sealed class Step
    {
        public required int rating;
        public required AIComplexity complexity;
    }
}
