/*
 * Chooses a memory strategy by comparing the machine's megabytes with the limits in a sorted
 * array.
 */
using VL2.Database;

namespace VL2.Managers;

/// <summary>Which strategy suits which machine.</summary>
public sealed class MemoryManagerSettings : DataAsset
{
    /// <summary>For machines with more than so many megabytes.</summary>
    public sealed class Strategy
    {
        public string description = "";
        public int minMemory;
        public MemoryManager.MemoryCleanStrategy strategy;
    }

    /// <summary>By rising memory.</summary>
    public Strategy[] strategies = [];

    public MemoryManager.MemoryCleanStrategy GetMemoryCleanStrategy()
        => GetMemoryCleanStrategy(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / (1 << 20));

    public MemoryManager.MemoryCleanStrategy GetMemoryCleanStrategy(long megabytes)
    {
        // The first strategy is the fallback, so its own limit isn't checked. The search stops at
        // the first limit that isn't exceeded: with limits 0, 2000 and 4000, both 3000 and exactly
        // 4000 give the second strategy.
        var fitting = strategies.Skip(1).TakeWhile(next => megabytes > next.minMemory).LastOrDefault() ?? strategies.FirstOrDefault();
        return fitting?.strategy ?? MemoryManager.MemoryCleanStrategy.WhenLowMemory;
    }
}
