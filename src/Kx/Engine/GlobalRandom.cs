namespace KX.Engine;

/// <summary>Random numbers. The rules of a match use their own seeded source instead.</summary>
public static class GlobalRandom
{
    /// <summary>Each thread has its own generator, so that other threads don't change the sequence of random numbers on this thread.</summary>
    [ThreadStatic]
    private static Random? own;

    private static Random source => own ??= new();

    /// <summary>Makes the random numbers of this thread repeatable, for tests and tools.</summary>
    public static void Seed(int seed) => own = new(seed);

    /// <summary>From <paramref name="min"/> to <paramref name="max"/>.</summary>
    public static float Range(float min, float max) => min + (max - min) * source.NextSingle();

    /// <summary>From <paramref name="min"/> to one below <paramref name="max"/>.</summary>
    public static int Range(int min, int max) => source.Next(min, max);
}
