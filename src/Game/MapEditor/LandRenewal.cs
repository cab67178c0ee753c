using KX.Engine;
using Stage.Drawing;
using VL2.Database;
using VL2.Database.Managers;
using VL2.MapEditor.Terrain;
using VL2.Views.Ground;

namespace VL2.MapEditor;

/// <summary>Finds the roads of a changed map and paints its land, beside the game. Meanwhile its maker goes on.</summary>
internal sealed class LandRenewal(Pictures pictures, EditedMap edited, Func<Sides> sides)
{
    private MapState begun = null!, renewed = null!;

    /// <summary>The last state whose land was there to be shown. The maker has seen the first one at once.</summary>
    private MapState ready = edited.state;
    private Task? work;

    /// <summary>Nothing is left to be done for it: all is there that can be found, or something went wrong.</summary>
    private MapState? settled;

    /// <summary>The maker sees straight roads, or land from before.</summary>
    public bool isBusy => edited.state != settled && (ready.scenery != edited.state.scenery || !edited.state.hasRoads);

    /// <summary>Once in each frame.</summary>
    /// <param name="zoom">How large the land is shown.</param>
    /// <returns>Whether another land is ready.</returns>
    public bool Step(float zoom)
    {
        if (work is { IsCompleted: true }) return Finish();
        if (work != null || !isBusy) return false;
        begun = edited.state;
        work = LandPainter.Order(() => renewed = Renew(begun, zoom));
        return false;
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
        if (edited.state != begun) return false; // the next one is on its way
        settled = ready = renewed;
        if (renewed != begun) edited.Complete(renewed);
        return true;
    }

    private MapState Renew(MapState state, float zoom)
    {
        var parameters = DatabaseManager.GetFilteredFirst<BattleParametersInfo>()!;
        if (!state.hasRoads) state = state.Change((_, map) =>
        {
            Crossings.Complete(map, sides());
            LandZones.Complete(map, sides());
            map.AutoBuildAllPaths(parameters);
        });
        GroundView.Prepare(pictures, state.header, state.map, zoom);
        return state;
    }
}
