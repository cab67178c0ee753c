using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Mods;
using VL2.Views.Ground;

namespace VL2.MapEditor;

/// <summary>A map in the hands of its maker, with all the states it has had.</summary>
public sealed class EditedMap
{
    private readonly EditorRollback history;

    public EditedMap(MapHeader map) => history = new(state = MapState.Of(map));

    public MapState state { get; private set; }

    /// <summary>The way to win that the maker has chosen last, and wants to try first.</summary>
    public ModType newestWay { private get; set; }

    /// <summary>How a battle on the map as it is now is won.</summary>
    public ModType wayToTry => state.header.FindMode(newestWay);

    public bool canUndo => history.canUndo;

    public bool canRedo => history.canRedo;

    /// <summary>The map has another state.</summary>
    public event Action? Changed;

    /// <param name="edit">Changes the copy that it gets, which becomes the next state as a whole.</param>
    /// <param name="move"><inheritdoc cref="EditorRollback.Register" path="/param[@name='move']"/></param>
    public void Change(Action<MapHeader, MapData> edit, string? move = null)
    {
        var next = state.Change(edit);
        if (next.text == state.text) return;
        history.Register(next, move);
        Show(next);
    }

    /// <summary>The present state with what follows from it, such as its roads. That is no step of its own.</summary>
    public void Complete(MapState complete)
    {
        history.Complete(complete);
        Show(complete);
    }

    public void Undo()
    {
        if (canUndo) Show(history.Undo());
    }

    public void Redo()
    {
        if (canRedo) Show(history.Redo());
    }

    /// <summary>Keeps the map as it is now among the player's own.</summary>
    public void Save()
    {
        state.Keep();
        Add(state);
    }

    /// <summary>Adds a map to those that people find, as it was kept last.</summary>
    public static void Add(MapState kept)
    {
        if (kept.isRefused) return;
        LandTrial.Spare(kept.header); // its maker sees it already
        DatabaseManager.instance.ownMaps.Add(kept.header);
    }

    private void Show(MapState next)
    {
        state = next;
        Changed?.Invoke();
    }
}
