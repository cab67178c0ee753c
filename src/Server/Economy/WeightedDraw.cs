namespace Server.Economy;

internal static class WeightedDraw
{
    /// <summary>Draws one of several things at random, in proportion to their weights.</summary>
    public static T Draw<T>(this Random chance, T[] things, Func<T, int> getWeight)
    {
        var place = chance.Next(things.Sum(getWeight));
        foreach (var thing in things)
        {
            place -= getWeight(thing);
            if (place < 0) return thing;
        }
        throw new ArgumentException("The chances of all things are 0", nameof(things));
    }
}
