using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Mods;
using VL2.Views.Ground;

namespace VL2.MapEditor;

/// <summary>A map that is being edited, with its history.</summary>
public sealed class EditedMap
{
    private readonly EditorRollback history;

    public EditedMap(MapHeader map) => history = new(state = MapState.Of(map));

    public MapState state { get; private set; }

    /// <summary>The win mode that the player has turned on last.</summary>
    public ModType lastWinMode { private get; set; }

    /// <summary>The win mode for a trial match on the current map.</summary>
    public ModType trialWinMode => state.header.FindMode(lastWinMode);

    public bool canUndo => history.canUndo;

    public bool canRedo => history.canRedo;

    /// <summary>Raised after each change of the state.</summary>
    public event Action? Changed;

    /// <param name="edit">Edits a copy of the map, which becomes the next state.</param>
    /// <param name="move"><inheritdoc cref="EditorRollback.Register" path="/param[@name='move']"/></param>
    public void Change(Action<MapHeader, MapData> edit, string? move = null)
    {
        var next = state.Change(edit);
        if (next.text == state.text) return;
        history.Register(next, move);
        Show(next);
    }

    /// <summary>Replaces the current state by one with computed parts, such as roads. This isn't a step in the history.</summary>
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

    /// <summary>Saves the current state among the player's own maps.</summary>
    public void Save()
    {
        state.Keep();
        Add(state);
    }

    /// <summary>Adds a saved map to the database, or updates it there.</summary>
    public static void Add(MapState kept)
    {
        if (kept.hasSaveFailed) return;
        LandPaintingCheck.Skip(kept.header); // maps from the editor needn't be painted as a test first
        DatabaseManager.instance.ownMaps.Add(kept.header);
    }

    private void Show(MapState next)
    {
        state = next;
        Changed?.Invoke();
    }
}
