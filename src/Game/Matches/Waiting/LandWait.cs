using KX.Engine;
using Stage.Drawing;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;

namespace VL2.Matches;

/// <summary>
/// Waits until the land of a match is painted. Only then the game says that it is ready: nobody shall miss the beginning because their machine has
/// still to paint.
/// </summary>
/// <param name="look">The look of the land of a match that doesn't tell it itself.</param>
internal sealed class LandWait(Pictures pictures, BattleStartParameters? look = null)
{
    /// <summary>Seconds after which nobody waits any longer. The match server gives up whoever needs 30.</summary>
    private const double LongestTime = 20;

    private MapHeader? map;
    private Task work = Task.CompletedTask;
    private double start;

    /// <summary>Whether the land is painted, or nobody waits for it any longer. If something goes wrong, whoever shows the land finds out.</summary>
    public bool isOver => work.IsCompleted || Frame.RealTime - start > LongestTime;

    /// <summary>Begins to paint the land, once for each map.</summary>
    public void Begin(Matching.Result match)
    {
        if (!Frame.IsLive) return; // nobody looks
        var wanted = DatabaseManager.instance.matches.FindMap(match.mapId, match.pack);
        if (wanted == null || wanted == map) return;
        map = wanted;
        start = Frame.RealTime;
        work = LandAhead.Prepare(pictures, wanted, match.specialParameters ?? look ?? new(wanted), isAwaited: true);
    }
}
