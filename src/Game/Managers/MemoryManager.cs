using KX;
using KX.Engine;

namespace VL2.Managers;

/// <summary>Frees what the game no longer needs when the system runs out of memory.</summary>
public sealed class MemoryManager : BaseManager<MemoryManager>
{
    public override void OnCreate() => Application.LowMemory += Cleanup;

    protected override void OnDestroy() => Application.LowMemory -= Cleanup;

    /// <summary>Twice, since what a finalizer lets go of is only free in the second round.</summary>
    public static void Cleanup()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        if (WeakReferenceInfo.enabled)
            Log.Debug($"Battles and windows in memory: {string.Join(", ", WeakReferenceInfo.GetAliveTypes(withStack: false))}");
    }
}
