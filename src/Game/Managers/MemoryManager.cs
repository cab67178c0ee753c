using KX;
using KX.Engine;

namespace VL2.Managers;

/// <summary>Frees memory that the game no longer needs, for example when the system runs out of memory.</summary>
public sealed class MemoryManager : BaseManager<MemoryManager>
{
    public override void OnCreate() => Application.LowMemory += Cleanup;

    protected override void OnDestroy() => Application.LowMemory -= Cleanup;

    /// <summary>Collects garbage twice, since objects with finalizers are only freed in the second round.</summary>
    public static void CollectGarbage()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
    }

    public static void Cleanup()
    {
        CollectGarbage();
        NativeMemory.Trim();
        if (WeakReferenceInfo.enabled)
            Log.Debug($"Battles and windows still in memory: {string.Join(", ", WeakReferenceInfo.GetAliveTypes(withStack: false))}");
        foreach (var (place, count) in CallbackTable.Analyze().Take(3)) Log.Debug($"{count} listeners were added by\n{place}");
    }

    /// <summary>Frees memory in the background. Called after a battle or the map editor has closed.</summary>
    public static void FreeMemory() => Task.Run(() =>
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        NativeMemory.Trim();
    });
}
