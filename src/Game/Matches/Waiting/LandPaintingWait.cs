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
internal sealed class LandPaintingWait(Pictures pictures, BattleStartParameters? look = null)
{
    /// <summary>The longest wait in seconds. After 30, the match server cancels the match.</summary>
    private const double MaxWait = 20;

    private MapHeader? map;
    private Task task = Task.CompletedTask;
    private double start;

    /// <summary>Whether the landscape is painted or the wait was too long. Errors in painting appear later, when the landscape is shown.</summary>
    public bool isOver => task.IsCompleted || Frame.RealTime - start > MaxWait;

    /// <summary>Starts painting the landscape of the match.</summary>
    public void Begin(Matching.Result match)
    {
        if (!Frame.IsRealTime) return; // in tests and tools, the landscape is painted when it is drawn
        var wanted = DatabaseManager.instance.matches.FindMap(match.mapId, match.pack);
        if (wanted == null || wanted == map) return;
        map = wanted;
        start = Frame.RealTime;
        task = LandPreloader.Prepare(pictures, wanted, match.specialParameters ?? look ?? new(wanted), isAwaited: true);
    }
}
