namespace KX;

/// <summary>The unused objects of a pool. Each thread has its own objects, so that parallel matches don't wait for each other.</summary>
internal static class Idle<T> where T : class, new()
{
    [ThreadStatic]
    private static Stack<T>? all;

    public static T Take() => all?.TryPop(out var one) == true ? one : new();

    public static void GiveBack(T one) => (all ??= []).Push(one);
}
