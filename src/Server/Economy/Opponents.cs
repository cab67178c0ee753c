using VL2.Managers;

namespace Server.Economy;

/// <summary>The computer players whom people meet when nobody else is there.</summary>
public sealed class Opponents
{
    [NeverNone] public required string[] names;

    /// <summary>How well they play against whom: each from a rating on. Between two of these ratings chance decides.</summary>
    [NeverNone] public required Step[] strength;

    /// <summary>
    /// What they have reached when somebody is alone with them: as much as most people have at such a rating, and between two of these evenly more.
    /// So whoever improves more than most feels it. <c>Tools players</c> prints what people have.
    /// </summary>
    [NeverNone] public required Growth[] growth;

    /// <summary>Whoever would meet computer players more levels above their hero can borrow those that are missing.</summary>
    public required int fairLead;

    public AIComplexity Choose(int rating, Random chance)
    {
        var next = Array.FindIndex(strength, step => step.rating > rating);
        if (next < 0) return strength[^1].complexity;
        var (from, to) = (strength[int.Max(0, next - 1)], strength[next]);
        return chance.Next(from.rating, to.rating) < rating ? to.complexity : from.complexity;
    }

    /// <param name="rating">Of the hero who fights against them: a new one doesn't meet those who have grown for weeks.</param>
    public int GetHeroLevel(int rating) => Grow(rating, step => step.heroLevel);

    /// <returns>The level of those who are too far above such a hero; 0 if they aren't.</returns>
    public int FindUnfairLevel(int level, int rating) => GetHeroLevel(rating) is var other && other > level + fairLead ? other : 0;

    /// <param name="rating">Of the player: cards are there for all heroes.</param>
    public int GetCardLevel(int rating) => Grow(rating, step => step.cardLevel);

    private int Grow(int rating, Func<Growth, int> getLevel)
    {
        var next = Array.FindIndex(growth, step => step.rating > rating);
        if (next < 0) return getLevel(growth[^1]);
        var (from, to) = (growth[int.Max(0, next - 1)], growth[next]);
        var part = (float)(rating - from.rating) / int.Max(1, to.rating - from.rating);
        return (int)MathF.Round(float.Lerp(getLevel(from), getLevel(to), part));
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
