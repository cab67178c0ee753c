using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.MapEditor.Terrain;

namespace VL2.MapEditor.EditorTools;

/// <summary>The default tool, which selects and moves buildings and other objects. On a symmetrical map, it also moves their copies.</summary>
internal sealed class SelectionTool(EditorCanvasComponent view, EditedMap edited, Buildings buildings, TerrainEditor terrainEditor) : IEditorTool
{
    /// <summary>The movement in map units up to which a press doesn't count as a drag.</summary>
    private const float Unsteady = 12;

    /// <summary>
    /// The distance from a building on the screen at which a press still selects it. Buildings can be small, and touch and gamepads aren't precise.
    /// </summary>
    private const float Beside = 24;

    private readonly CornerTool corners = new(edited, terrainEditor);
    private Vector2? start;

    /// <summary>The place of the last press.</summary>
    private Vector2 pressed;

    /// <summary>
    /// Whether the selected object was pressed again at the same place. If the press doesn't become a drag, it selects the next object below.
    /// </summary>
    private bool goesDeeper;

    private Vector2 delta;

    /// <summary>How far the sprites were already moved during the drag.</summary>
    private Vector2 carried;

    /// <summary>The index of the selected building; -1 if none is selected.</summary>
    public int building { get; private set; } = -1;

    /// <summary>The selected lake, wall or other object that isn't a building; null if there is none.</summary>
    public MapObject? mapObject { get; private set; }

    /// <summary>The selected corner of the selected object; null if no corner is selected.</summary>
    public MapObjectCorner? corner => corners.held;

    public bool isDragging { get; private set; }

    /// <summary>Raised when something was selected or deselected, and after a drag.</summary>
    public event Action? Chosen;

    private MapData map => edited.state.map;

    public void Choose(int building = -1, MapObject? mapObject = null)
    {
        if (building >= 0 || mapObject != corner?.mapObject) corners.held = null;
        (this.building, this.mapObject) = (building, mapObject);
        Chosen?.Invoke();
    }

    /// <summary>Performs a step that changes the map's state, and restores the selection if the selected object still exists.</summary>
    public void Follow(Action step)
    {
        var (before, building, mapObject, corner) = (map, this.building, this.mapObject, this.corner);
        Choose(); // the step may change the index of the selected object
        step();
        if (building >= 0) Choose(MovedObjectFinder.Find(building, before, map));
        if (mapObject == null || MovedObjectFinder.Find(mapObject.Value, before, map) is not { } same) return;
        if (corner is { } held && same.GetOutline(map)!.corners.ElementAtOrDefault(held.index).place == held.place)
            corners.held = held with { mapObject = same };
        Choose(mapObject: same);
    }

    public void Press(Vector2 position)
    {
        start = position;
        delta = Vector2.zero;
        var camera = view.camera!;
        var isAgain = Vector2.Distance(position, pressed) < Unsteady;
        (pressed, goesDeeper) = (position, false);
        var found = camera.FindBuilding(position);
        if (corners.Press(camera, this.mapObject, position, isFree: found < 0))
        {
            Choose(mapObject: this.mapObject);
            isDragging = corner!.Value.isNew; // a new corner appears at once
            return;
        }
        MapObject?[] shapes = found < 0 ? [.. MapObject.FindAt(camera, map, position)] : [];
        goesDeeper = isAgain && this.mapObject != null && shapes.Contains(this.mapObject);
        var mapObject = goesDeeper ? this.mapObject : shapes.FirstOrDefault();
        if (found < 0 && mapObject?.HasSprites(camera) != true) found = camera.FindBuilding(position, Beside / camera.zoom);
        Choose(found, found < 0 ? mapObject : null);
    }

    public void Move(Vector2 position)
    {
        if (start is not { } from || (building < 0 && mapObject == null)) return;
        delta = position - from;
        isDragging |= delta.magnitude > Unsteady;
        if (isDragging && corner == null) Carry(view.camera!);
    }

    public void Release(Vector2 position)
    {
        var (isDrag, moved) = (isDragging, delta);
        EndDrag();
        if (!isDrag)
        {
            if (goesDeeper) ChooseBelow(position);
            return;
        }
        if (corner != null) corners.Release(view.camera!, moved);
        else if (!IsPutBack(position, moved)) Drop(moved);
        Chosen?.Invoke(); // shows the panel of the selected object again, which is hidden during a drag
    }

    public void Cancel()
    {
        corners.held = null;
        EndDrag();
    }

    /// <summary>Selects the next lower object at a place. After the lowest one, it starts again at the top.</summary>
    private void ChooseBelow(Vector2 position)
    {
        MapObject?[] shapes = [.. MapObject.FindAt(view.camera!, map, position)];
        Choose(mapObject: shapes[(Array.IndexOf(shapes, mapObject) + 1) % shapes.Length]);
    }

    private void Drop(Vector2 moved)
    {
        if (building >= 0) buildings.Move(building, map.points.list[building].position + moved);
        else if (mapObject is { } dragged) terrainEditor.Move(dragged, moved);
    }

    /// <summary>
    /// Whether a dragged object returns to its old place because it was dropped on a panel. If its base is still in the area for buildings, it is
    /// placed there instead, since the player may have dragged a tall building by its roof.
    /// </summary>
    private bool IsPutBack(Vector2 position, Vector2 moved)
    {
        if (!view.IsCovered(position) || (building < 0 && mapObject?.HasSprites(view.camera!) != true)) return false;
        var home = building >= 0 ? map.points.list[building].position : mapObject!.Value.GetMiddle(map);
        return !BuildingPlacement.area.Contains(home + moved);
    }

    private void EndDrag()
    {
        if (isDragging) view.camera!.Populate(edited.state);
        start = null;
        isDragging = false;
        carried = Vector2.zero;
    }

    public void Draw(Painter painter, EditorCamera camera)
    {
        if (building >= 0 && building < camera.buildings.Count)
            DrawRing(painter, camera.WorldToScreen(camera.buildings[building].position), camera.zoom);
        if (mapObject is not { } chosen) return;
        if (isDragging && corner != null)
        {
            corners.DrawDrag(painter, camera, delta);
            return;
        }
        foreach (var (twin, operation) in chosen.FindCopies(map, terrainEditor.symmetry))
        {
            using var area = camera.ToScreen(chosen.list.Get(map, twin)!, isDragging ? delta * operation : Vector2.zero);
            painter.Outline(area, Theme.accent, 5);
        }
        if (!isDragging) corners.DrawHandles(painter, camera, chosen);
    }

    /// <summary>Moves the sprites of the dragged object and its copies.</summary>
    private void Carry(EditorCamera camera)
    {
        if (building >= 0)
        {
            var home = map.points.list[building].position;
            foreach (var (twin, operation) in buildings.FindCopies(building)) EditorCamera.Move(camera.buildings[twin], (home + delta) * operation);
        }
        else if (mapObject is { } held)
            foreach (var (twin, operation) in held.FindCopies(map, terrainEditor.symmetry))
                foreach (var sprite in held.list.findSprites(camera, twin))
                    EditorCamera.Move(sprite, sprite.position + (delta - carried) * operation);
        carried = delta;
    }

    /// <summary>Draws a ring around the foot of a building and the number of soldiers below it.</summary>
    private static void DrawRing(Painter painter, Vector2 position, float zoom)
    {
        var (radius, height) = (100 * zoom, 155 * zoom);
        painter.Stroke(new(position.x - radius, position.y - radius / 2, 2 * radius, height), Theme.accent, 5, height / 2);
    }
}
