using System.Runtime.CompilerServices;
using Stage.Drawing;
using VL2.Database;

namespace VL2.Views.Ground;

/// <summary>
/// Lands that somebody else may have made are painted beside the game for the first time, before anything shows them or lets a match begin there. One
/// that can't be painted, or takes too long, spoils nothing else then.
/// </summary>
public static class LandTrial
{
    /// <summary>The width of the lands' pictures in lists, where most are seen first.</summary>
    private const float Width = 250;

    private static readonly ConditionalWeakTable<MapHeader, Task> trials = [];

    /// <summary>The trial of a land, which begins with the first call. It fails if the land can't be painted.</summary>
    public static Task Of(Pictures pictures, MapHeader map)
        => map.pack == null ? Task.CompletedTask : trials.GetValue(map, _ => LimitedWork.onMaps.Do(() => Paint(pictures, map)));

    /// <summary>Tells somebody who has to wait for it whether the trial has ended. What has gone wrong is thrown here.</summary>
    public static bool HasPassed(Pictures pictures, MapHeader? map)
    {
        if (map == null || Of(pictures, map) is not { IsCompleted: true } trial) return map == null;
        trial.GetAwaiter().GetResult();
        return true;
    }

    /// <summary>Spares a land its trial, because the game has made or painted it itself.</summary>
    public static void Spare(MapHeader map) => trials.AddOrUpdate(map, Task.CompletedTask);

    /// <summary>Paints a land for the first time. Any thread may do so.</summary>
    public static MapHeader Paint(Pictures pictures, MapHeader map)
    {
        MapPicture.Paint(pictures, map, Width);
        return map;
    }
}
