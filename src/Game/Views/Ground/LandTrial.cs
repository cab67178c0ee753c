using System.Runtime.CompilerServices;
using Stage.Drawing;
using VL2.Database;

namespace VL2.Views.Ground;

/// <summary>
/// Lands that somebody else may have made are painted beside the game for the first time, before anything shows them or lets a match begin
/// there. One that can't be painted, or takes too long, spoils nothing else then.
/// </summary>
public static class LandTrial
{
    /// <summary>That of their pictures in lists, where most are seen first.</summary>
    private const float Width = 250;

    private static readonly ConditionalWeakTable<MapHeader, Task> trials = [];

    /// <summary>Begins with the first call. It fails with the land.</summary>
    public static Task Of(Pictures pictures, MapHeader map)
        => map.pack == null ? Task.CompletedTask : trials.GetValue(map, _ => LimitedWork.onMaps.Do(() => Paint(pictures, map)));

    /// <summary>For who has to wait for its end. What has gone wrong is thrown here.</summary>
    public static bool HasPassed(Pictures pictures, MapHeader? map)
    {
        if (map == null || Of(pictures, map) is not { IsCompleted: true } trial) return map == null;
        trial.GetAwaiter().GetResult();
        return true;
    }

    /// <summary>The game has made or painted it itself.</summary>
    public static void Spare(MapHeader map) => trials.AddOrUpdate(map, Task.CompletedTask);

    /// <summary>Any thread may do so.</summary>
    public static MapHeader Paint(Pictures pictures, MapHeader map)
    {
        MapPicture.Paint(pictures, map, Width);
        return map;
    }
}
