using KX;
using KX.Content;
using Stage.Input;
using Stage.Windows;
using VL2.MapEditor.EditorTools;
using VL2.MapEditor.Panels;
using VL2.MapEditor.Terrain;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor;

/// <summary>Manages the player's current tool: one from the palette, or the default tool for selecting and moving.</summary>
internal sealed class Toolbox
{
    private readonly EditorCanvasComponent canvas;
    private readonly PaletteComponent palette;
    private readonly SelectionTool selectionTool;
    private readonly EditedMap edited;
    private readonly Buildings buildings;

    /// <summary>Whether the player was told that the other sides repeat what they draw.</summary>
    private bool hasExplainedSides;

    /// <param name="selectionTool">The default tool.</param>
    public Toolbox(EditorCanvasComponent canvas, PaletteComponent palette, SelectionTool selectionTool, EditedMap edited, Buildings buildings,
        TerrainEditor terrainEditor)
    {
        this.canvas = canvas;
        this.palette = palette;
        this.selectionTool = selectionTool;
        this.edited = edited;
        this.buildings = buildings;
        palette.BuildingChosen += type => Take(new PlacementTool(Then(position => Put(type, position)),
            type == PointType.Cave ? position => JoinAt(position) || ChooseAt(position) : ChooseAt), FindPlacementHint(type));
        palette.WallChosen += () => Take(new PlacementTool(Then(terrainEditor.PutWall), ChooseAt), "Editor|PutWall");
        palette.OrnamentChosen += thing
            => Take(new PlacementTool(Then(position => terrainEditor.PutThing(position, thing)), ChooseAt), "Editor|PutIt");
        palette.LandChosen += (kind, color) => Take(new DrawingTool(terrainEditor, kind, color, ShowDrawnHint, ChooseAt), $"Editor|Draw{kind}");
        palette.Dropped += Drop;
        palette.Deselected += Empty;
        canvas.ToolDeselected += Empty;
    }

    public void Empty()
    {
        canvas.tool = selectionTool;
        palette.Clear();
        selectionTool.Choose();
    }

    private static LocalizationKey FindPlacementHint(PointType type)
        => type is PointType.Cave or PointType.Graveyard ? $"Editor|Put{type}" : "Editor|PutIt";

    private void Take(IEditorTool tool, LocalizationKey how)
    {
        selectionTool.Choose();
        canvas.tool = tool;
        palette.hint.ShowHint(how, isNew: true);
        canvas.FocusMap();
    }

    /// <summary>Places a building. Afterwards the tool for graveyards is deselected, because a map can have only one graveyard.</summary>
    private void Put(PointType type, Vector2 position)
    {
        if (buildings.Put(type, position) >= 0 && type == PointType.Graveyard) Empty();
    }

    private Action<Vector2> Then(Action<Vector2> put) => position =>
    {
        ShowNextHint();
        put(position);
    };

    /// <summary>After the first stroke on a symmetrical map, explains why there are several rivers, for example.</summary>
    private void ShowDrawnHint()
    {
        if (buildings.symmetry.images.Length > 0 && Utilities.Set(ref hasExplainedSides, true)) palette.hint.ShowHint("Editor|Repeated");
        else ShowNextHint();
    }

    /// <summary>Shows how to place another thing of the same type.</summary>
    private void ShowNextHint()
        // OneMore mentions the right button
        => palette.hint.ShowHint(LastInputDevice.current == InputDevice.Mouse ? "Editor|OneMore" : "Editor|Again");

    /// <summary>
    /// Places what the player has dragged from the palette onto the map, and then deselects the tool. The tool for burrows stays selected after the
    /// first door, so that the player can place the second one.
    /// </summary>
    private void Drop(PointerEvent release)
    {
        if (canvas.window!.FindUnder(release) != canvas)
        {
            Empty();
            return;
        }
        var before = edited.state;
        canvas.tool!.Drop(canvas.camera!.ScreenToWorld(release.position));
        if (edited.state != before && Burrows.FindLone(edited.state.map).Length <= Burrows.FindLone(before.map).Length) Empty();
    }

    /// <summary>If there is a building at a place, deselects the current tool and selects the building.</summary>
    private bool ChooseAt(Vector2 position)
    {
        if (canvas.camera!.FindBuilding(position) is not (>= 0 and var building)) return false;
        Empty();
        selectionTool.Choose(building);
        return true;
    }

    /// <summary>Connects the burrow door at a place to another door, if neither of them is connected yet.</summary>
    private bool JoinAt(Vector2 position) => canvas.camera!.FindBuilding(position) is >= 0 and var building && buildings.JoinDoors(building);
}
