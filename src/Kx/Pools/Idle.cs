namespace KX;

/// <summary>The unused objects of a pool. Each thread has its own objects, so that no lock is needed.</summary>
internal static class Idle<T> where T : class, new()
{
    [ThreadStatic]
    private static Stack<T>? all;

    public static T Take() => all?.TryPop(out var one) == true ? one : new();

    public static void Return(T one) => (all ??= []).Push(one);
}
