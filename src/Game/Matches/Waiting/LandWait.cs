using KX.Engine;
using Stage.Drawing;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;

namespace VL2.Matches;

/// <summary>
/// Waits until the land of a match is painted. Only then the client reports that it is ready, so that nobody misses the beginning because of a slow
/// machine.
/// </summary>
/// <param name="look">The look of the land, used if the match doesn't contain it.</param>
internal sealed class LandWait(Pictures pictures, BattleStartParameters? look = null)
{
    /// <summary>The longest wait in seconds. The match server drops players after 30.</summary>
    private const double LongestTime = 20;

    private MapHeader? map;
    private Task work = Task.CompletedTask;
    private double start;

    /// <summary>Whether the land is painted or the wait was too long. Errors appear later, when the land is shown.</summary>
    public bool isOver => work.IsCompleted || Frame.RealTime - start > LongestTime;

    /// <summary>Starts painting the land, once for each map.</summary>
    public void Begin(Matching.Result match)
    {
        if (!Frame.IsLive) return; // nobody sees it
        var wanted = DatabaseManager.instance.matches.FindMap(match.mapId, match.pack);
        if (wanted == null || wanted == map) return;
        map = wanted;
        start = Frame.RealTime;
        work = LandAhead.Prepare(pictures, wanted, match.specialParameters ?? look ?? new(wanted), isAwaited: true);
    }
}
