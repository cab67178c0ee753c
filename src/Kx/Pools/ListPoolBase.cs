namespace KX;

/// <summary>Knows the pools of all element types, so that their idle collections can be dropped at once.</summary>
public abstract class ListPoolBase
{
    /// <summary>In order of creation. Locked while it is changed.</summary>
    protected static readonly List<ListPoolBase> allocatedPools = [];

    protected abstract void Reset();

    /// <summary>Forgets all idle collections. Those in use stay valid and can still be released.</summary>
    public static void Destroy()
    {
        ListPoolBase[] pools;
        lock (allocatedPools)
        {
            pools = [.. allocatedPools];
            allocatedPools.Clear();
        }
        foreach (var pool in pools) pool.Reset();
    }
}
