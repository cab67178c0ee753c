using System.Runtime;

/// <summary>Keeps the memory collector out of moments that must not stutter.</summary>
public static class GCTools
{
    /// <summary>The room that is set aside for the meantime. The collector comes back by itself when it is used up.</summary>
    private const long Room = 64 << 20;

    private static bool isDisabled => GCSettings.LatencyMode == GCLatencyMode.NoGCRegion;

    public static void DisableGC()
    {
        if (!isDisabled) GC.TryStartNoGCRegion(Room);
    }

    public static void EnableGC()
    {
        if (isDisabled) GC.EndNoGCRegion();
    }
}
