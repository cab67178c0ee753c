using KX;
using KX.Engine;

namespace VL2.Managers;

/// <summary>
/// Decides by the machine's memory how eagerly the game frees what it no longer needs, and answers the system's warnings.
/// Not one of the registered managers: it is there before them.
/// </summary>
public sealed class MemoryManager
{
    public enum MemoryCleanStrategy : byte { Never, WhenLowMemory, Always }

    private static MemoryCleanStrategy memoryCleanStrategy = MemoryCleanStrategy.WhenLowMemory;

    private bool needCleanUp;
    private int ignoreMemoryWarnings;

    public static MemoryManager? instance { get; private set; }

    public static void Init(MemoryManagerSettings? memoryManagerSettings)
    {
        memoryCleanStrategy = memoryManagerSettings?.GetMemoryCleanStrategy() ?? MemoryCleanStrategy.WhenLowMemory;
        if (instance != null) Application.LowMemory -= instance.OnLowMemoryWarning;
        instance = new MemoryManager();
        Application.LowMemory += instance.OnLowMemoryWarning;
    }

    public static MemoryCleanStrategy GetCleanStrategy() => memoryCleanStrategy;

    /// <summary>For moments when a short standstill doesn't hurt.</summary>
    public static void Cleanup(bool force)
    {
        if (force || memoryCleanStrategy == MemoryCleanStrategy.Always) FreeMemory();
    }

    /// <summary>Puts warnings off, as while a film plays. Each push needs its pop.</summary>
    public void PushIgnoreMemoryWarnings() => ignoreMemoryWarnings++;

    public void PopIgnoreMemoryWarnings()
    {
        ignoreMemoryWarnings--;
        if (!needCleanUp) return;
        needCleanUp = false;
        FreeMemory();
    }

    public void OnLowMemoryWarning()
    {
        if (memoryCleanStrategy == MemoryCleanStrategy.Never) return;
        if (ignoreMemoryWarnings == 0) FreeMemory();
        else needCleanUp = true;
    }

    /// <summary>Twice, since what a finalizer lets go of is only free in the second round.</summary>
    private static void FreeMemory()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        if (WeakReferenceInfo.enabled)
            Log.Debug($"Battles and windows in memory: {string.Join(", ", WeakReferenceInfo.GetAliveTypes(withStack: false))}");
    }
}
