using System.Runtime.CompilerServices;
using Stage.Drawing;
using VL2.Database;

namespace VL2.Views.Ground;

/// <summary>
/// Tests in the background whether maps can be painted, and fast enough. Each map that may come from another player is tested once, before it is
/// shown or used in a match.
/// </summary>
public static class LandPaintingCheck
{
    /// <summary>The width at which the maps are painted, which is about that of their pictures in lists.</summary>
    private const float Width = 250;

    private static readonly ConditionalWeakTable<MapHeader, Task> trials = [];

    /// <summary>
    /// Returns the task that paints a map for the first time. The first call starts it. The task fails if the map can't be painted.
    /// </summary>
    public static Task Of(Pictures pictures, MapHeader map)
        => map.pack == null ? Task.CompletedTask : trials.GetValue(map, _ => UntrustedWorkQueue.onMaps.Do(() => Paint(pictures, map)));

    /// <summary>Whether the first painting has finished. If it has failed, its exception is thrown.</summary>
    public static bool HasPassed(Pictures pictures, MapHeader? map)
    {
        if (map == null || Of(pictures, map) is not { IsCompleted: true } trial) return map == null;
        trial.GetAwaiter().GetResult();
        return true;
    }

    /// <summary>Skips the first painting of a map that the game has generated or already painted.</summary>
    public static void Skip(MapHeader map) => trials.AddOrUpdate(map, Task.CompletedTask);

    /// <summary>Paints a map for the first time. Can be called by any thread.</summary>
    public static MapHeader Paint(Pictures pictures, MapHeader map)
    {
        MapPicture.Paint(pictures, map, Width);
        return map;
    }
}
