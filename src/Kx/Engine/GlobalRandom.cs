namespace KX.Engine;

/// <summary>
/// Chance for pictures, sounds and menus. Never used where it could decide a match:
/// a match draws from its own seeded source.
/// </summary>
public static class GlobalRandom
{
    /// <summary>Each thread has its own: what is made ready on others changes nothing that is drawn here.</summary>
    [ThreadStatic]
    private static Random? own;

    private static Random source => own ??= new();

    /// <summary>Makes what follows on this thread repeatable: tests and pictures want the same every time.</summary>
    public static void Seed(int seed) => own = new(seed);

    /// <summary>From <paramref name="min"/> to <paramref name="max"/>.</summary>
    public static float Range(float min, float max) => min + (max - min) * source.NextSingle();

    /// <summary>From <paramref name="min"/> to one below <paramref name="max"/>.</summary>
    public static int Range(int min, int max) => source.Next(min, max);
}
