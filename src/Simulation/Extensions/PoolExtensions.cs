/*
 * Lets callers write Pool's operations on a key or an item; an extension method also runs on a
 * null receiver, so Pool itself decides what null does.
 */
namespace VL2.Extensions;

/// <summary>The operations of <see cref="Pool"/>, called on the key or on the item.</summary>
public static class PoolExtensions
{
    public static void CreatePool<T>(this Type? key, int capacity) where T : class, IPoolItem, new()
        => Pool.CreatePool<T>(key, capacity);

    public static T? Spawn<T>(this Type? key) where T : class, IPoolItem, new() => Pool.Spawn<T>(key);

    public static void Recycle<T>(this T? obj) where T : class, IPoolItem => Pool.Recycle(obj);

    public static void RecycleAll(this Type? key) => Pool.RecycleAll(key);

    public static void ClearPool(this Type? key) => Pool.ClearPool(key);

    public static int Count(this Type key) => Pool.Count(key);

    /// <summary>
    /// Lists an item for RecycleAll without spawning it; an item already listed under the key stays
    /// there once.
    /// </summary>
    public static void AddToAll<T>(this Type key, T item) where T : class, IPoolItem => Pool.AddToAll(key, item);
}
