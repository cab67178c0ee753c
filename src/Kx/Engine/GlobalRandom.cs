namespace KX.Engine;

/// <summary>
/// Chance for pictures, sounds and menus. Never used where it could decide a match:
/// a match draws from its own seeded source.
/// </summary>
public static class GlobalRandom
{
    private static Random source = new();

    /// <summary>Makes what follows repeatable: tests and pictures want the same every time.</summary>
    public static void Seed(int seed) => source = new Random(seed);

    /// <summary>From <paramref name="min"/> to <paramref name="max"/>.</summary>
    public static float Range(float min, float max) => min + (max - min) * source.NextSingle();

    /// <summary>From <paramref name="min"/> to one below <paramref name="max"/>.</summary>
    public static int Range(int min, int max) => source.Next(min, max);
}
