using System.Collections;
using KX.Engine;
using Stage.Drawing;
using VL2.Database;
using VL2.Database.Managers;
using VL2.MapEditor.Terrain;
using VL2.Views.Ground;

namespace VL2.MapEditor;

/// <summary>Computes the roads of a changed map, saves it and paints its landscape on another thread, while the player continues to edit.</summary>
internal sealed class MapRebuilder(Pictures pictures, EditedMap edited, Func<Symmetry> sides)
{
    private MapState begun = null!, renewed = null!;

    /// <summary>The state whose landscape is currently shown.</summary>
    private MapState ready = edited.state;

    /// <summary>The last state for which all work is done or has failed.</summary>
    private MapState? settled = edited.state.hasRoads ? edited.state : null;
    private float zoom = 1;
    private Task? task;

    /// <summary>Whether work is running or still has to start.</summary>
    public bool isBusy => task != null || edited.state != settled;

    /// <summary>Starts the work for the current state, or takes over the result once the work is done. Call this regularly.</summary>
    /// <param name="zoom">The zoom at which the landscape is shown.</param>
    /// <returns>Whether a new picture of the landscape is ready to be shown.</returns>
    public bool Step(float zoom)
    {
        this.zoom = zoom;
        if (task is { IsCompleted: true }) return Finish();
        if (!isBusy || task != null) return false;
        begun = edited.state;
        task = LandPainter.Order(Recalculate);
        return false;
    }

    /// <summary>Waits until all work is done, without freezing the game.</summary>
    public IEnumerator Complete()
    {
        while (isBusy)
        {
            Step(zoom);
            yield return null;
        }
    }

    /// <summary>Completes the work immediately, before the game ends or restarts.</summary>
    public void CompleteNow()
    {
        while (isBusy)
        {
            Step(zoom);
            if (task != null) Task.WaitAny(task);
        }
    }

    private bool Finish()
    {
        var error = task!.Exception;
        task = null;
        if (error != null)
        {
            Log.Error($"The landscape of {begun.header.name} can't be created: {error}");
            settled = begun; // so that the failed work doesn't start again
            return false;
        }
        EditedMap.Add(renewed);
        if (edited.state != begun) return false; // the map has changed in the meantime
        var isOther = ready.scenery != renewed.scenery;
        settled = ready = renewed;
        edited.Complete(renewed);
        return isOther;
    }

    private void Recalculate()
    {
        renewed = begun.hasRoads ? begun : begun.Change((_, map) =>
        {
            if (!LandZones.ArePresent(map))
            {
                BuildingPlacement.MoveAshore(map, sides());
                GroundUnderBuildings.Complete(map, sides());
            }
            if (Crossings.Complete(map, sides(), last: begun == ready ? null : ready.map)) LandZones.Forget(map, begun.barriers);
            LandZones.Complete(map, sides());
            map.AutoBuildAllPaths(DatabaseManager.GetFilteredFirst<BattleParametersInfo>()!);
        });
        renewed.Keep();
        if (renewed.scenery != ready.scenery) GroundView.Prepare(pictures, renewed.header, renewed.map, zoom, isExact: true);
        renewed.PrepareChange();
    }
}
