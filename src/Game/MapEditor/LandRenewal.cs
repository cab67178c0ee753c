using System.Collections;
using KX.Engine;
using Stage.Drawing;
using VL2.Database;
using VL2.Database.Managers;
using VL2.MapEditor.Terrain;
using VL2.Views.Ground;

namespace VL2.MapEditor;

/// <summary>Finds the roads of a changed map, keeps it, and paints its land, beside the game. Meanwhile its maker goes on.</summary>
internal sealed class LandRenewal(Pictures pictures, EditedMap edited, Func<Sides> sides)
{
    private MapState begun = null!, renewed = null!;

    /// <summary>The last state whose land was there to be shown. The maker has seen the first one at once.</summary>
    private MapState ready = edited.state;

    /// <summary>The last state for which nothing is left to be done: all is there that can be found, or something went wrong.</summary>
    private MapState? settled = edited.state.hasRoads ? edited.state : null;
    private float zoom = 1;
    private Task? work;

    /// <summary>The map isn't yet what it will be: its roads are straight, or it isn't kept.</summary>
    public bool isBusy => work != null || edited.state != settled;

    /// <summary>Has to be called once in each frame.</summary>
    /// <param name="zoom">The zoom in which the land is shown.</param>
    /// <returns>Whether another land is ready to be shown.</returns>
    public bool Step(float zoom)
    {
        this.zoom = zoom;
        if (work is { IsCompleted: true }) return Finish();
        if (!isBusy || work != null) return false;
        begun = edited.state;
        work = LandPainter.Order(Renew);
        return false;
    }

    /// <summary>Does the rest for a maker who leaves, which takes a moment.</summary>
    public IEnumerator Complete()
    {
        while (isBusy)
        {
            Step(zoom);
            yield return null;
        }
    }

    /// <summary>Does the rest for a program that ends.</summary>
    public void CompleteNow()
    {
        while (isBusy)
        {
            Step(zoom);
            if (work != null) Task.WaitAny(work);
        }
    }

    private bool Finish()
    {
        var error = work!.Exception;
        work = null;
        if (error != null)
        {
            Log.Error($"The land of {begun.header.name} can't be made: {error}");
            settled = begun; // its maker goes on with straight roads
            return false;
        }
        EditedMap.Add(renewed);
        if (edited.state != begun) return false; // the next one is on its way
        var isOther = ready.scenery != renewed.scenery;
        settled = ready = renewed;
        edited.Complete(renewed);
        return isOther;
    }

    private void Renew()
    {
        renewed = begun.hasRoads ? begun : begun.Change((_, map) =>
        {
            if (!LandZones.AreThere(map))
            {
                BuildingRoom.MoveAshore(map, sides());
                Footholds.Complete(map, sides());
            }
            if (Crossings.Complete(map, sides())) LandZones.Forget(map, begun.barriers);
            LandZones.Complete(map, sides());
            map.AutoBuildAllPaths(DatabaseManager.GetFilteredFirst<BattleParametersInfo>()!);
        });
        renewed.Keep();
        if (renewed.scenery != ready.scenery) GroundView.Prepare(pictures, renewed.header, renewed.map, zoom, isExact: true);
        renewed.ReadAhead();
    }
}
