using KX.Engine;
using Stage.Drawing;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;

namespace VL2.Matches;

/// <summary>
/// Waits until the landscape of a match is painted. Only then does the client report that it is ready, so that a slow machine doesn't miss the
/// beginning.
/// </summary>
/// <param name="look">The appearance of the landscape, used if the match doesn't contain one.</param>
internal sealed class LandWait(Pictures pictures, BattleStartParameters? look = null)
{
    /// <summary>The longest wait in seconds. The match server drops players after 30.</summary>
    private const double LongestTime = 20;

    private MapHeader? map;
    private Task work = Task.CompletedTask;
    private double start;

    /// <summary>Whether the landscape is painted or the wait was too long. Errors in painting appear later, when the landscape is shown.</summary>
    public bool isOver => work.IsCompleted || Frame.RealTime - start > LongestTime;

    /// <summary>Starts painting the landscape, once for each map.</summary>
    public void Begin(Matching.Result match)
    {
        if (!Frame.IsLive) return; // without a live display there is nothing to wait for
        var wanted = DatabaseManager.instance.matches.FindMap(match.mapId, match.pack);
        if (wanted == null || wanted == map) return;
        map = wanted;
        start = Frame.RealTime;
        work = LandAhead.Prepare(pictures, wanted, match.specialParameters ?? look ?? new(wanted), isAwaited: true);
    }
}
