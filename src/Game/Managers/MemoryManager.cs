using KX;
using KX.Engine;

namespace VL2.Managers;

/// <summary>Frees what the game no longer needs: all of it when the system runs out of memory.</summary>
public sealed class MemoryManager : BaseManager<MemoryManager>
{
    public override void OnCreate() => Application.LowMemory += Cleanup;

    protected override void OnDestroy() => Application.LowMemory -= Cleanup;

    /// <summary>Collects garbage twice, since what a finalizer lets go of is only free in the second round.</summary>
    public static void CollectGarbage()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
    }

    public static void Cleanup()
    {
        CollectGarbage();
        NativeMemory.GiveBack();
        if (WeakReferenceInfo.enabled)
            Log.Debug($"Battles and windows in memory: {string.Join(", ", WeakReferenceInfo.GetAliveTypes(withStack: false))}");
        foreach (var (place, count) in CallbackTable.Analyze().Take(3)) Log.Debug($"{count} listeners come from\n{place}");
    }

    /// <summary>
    /// Gives memory back after a battle or the making of a land. They leave their objects, and between the pictures that stay many small gaps. Nobody
    /// waits for it: after a long evening both would be a good part of what the program holds.
    /// </summary>
    public static void ForgetLand() => Task.Run(() =>
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        NativeMemory.GiveBack();
    });
}
