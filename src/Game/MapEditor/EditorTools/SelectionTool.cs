using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.MapEditor.Terrain;

namespace VL2.MapEditor.EditorTools;

/// <summary>The default tool, which selects and moves buildings and other objects. On a symmetrical map, it also moves their copies.</summary>
internal sealed class SelectionTool(EditorMapComponent view, EditedMap edited, Buildings buildings, TerrainEditor work) : IEditorTool
{
    /// <summary>The movement in map units up to which a press doesn't count as a drag.</summary>
    private const float Unsteady = 12;

    /// <summary>
    /// The distance from a building on the screen at which a press still selects it. Buildings can be small, and touch and gamepads aren't precise.
    /// </summary>
    private const float Beside = 24;

    private readonly CornerTool corners = new(edited, work);
    private Vector2? start;

    /// <summary>The place of the last press.</summary>
    private Vector2 pressed;

    /// <summary>
    /// Whether the selected object was pressed again at the same place. If the press doesn't become a drag, it selects the next object below.
    /// </summary>
    private bool goesDeeper;

    private Vector2 way;

    /// <summary>How far the sprites were already moved during the drag.</summary>
    private Vector2 carried;

    /// <summary>The index of the selected building; -1 if none is selected.</summary>
    public int building { get; private set; } = -1;

    /// <summary>The selected lake, wall or other object that isn't a building; null if there is none.</summary>
    public MapObject? shape { get; private set; }

    /// <summary>The selected corner of the selected object; null if no corner is selected.</summary>
    public MapObjectCorner? corner => corners.held;

    public bool isDragging { get; private set; }

    /// <summary>Raised when something was selected or deselected, and after a drag.</summary>
    public event Action? Chosen;

    private MapData map => edited.state.map;

    public void Choose(int building = -1, MapObject? shape = null)
    {
        if (building >= 0 || shape != corner?.shape) corners.held = null;
        (this.building, this.shape) = (building, shape);
        Chosen?.Invoke();
    }

    /// <summary>Performs a step that changes the map's state, and restores the selection if the selected object still exists.</summary>
    public void Follow(Action step)
    {
        var (before, building, shape, corner) = (map, this.building, this.shape, this.corner);
        Choose(); // the step may change the index of the selected object
        step();
        if (building >= 0) Choose(ObjectMatcher.Find(building, before, map));
        if (shape == null || ObjectMatcher.Find(shape.Value, before, map) is not { } same) return;
        if (corner is { } held && same.GetOutline(map)!.corners.ElementAtOrDefault(held.index).place == held.place)
            corners.held = held with { shape = same };
        Choose(shape: same);
    }

    public void Press(Vector2 place)
    {
        start = place;
        way = Vector2.zero;
        var land = view.land!;
        var isAgain = Vector2.Distance(place, pressed) < Unsteady;
        (pressed, goesDeeper) = (place, false);
        var found = land.FindBuilding(place);
        if (corners.Press(land, this.shape, place, isFree: found < 0))
        {
            Choose(shape: this.shape);
            isDragging = corner!.Value.isNew; // a new corner appears at once
            return;
        }
        MapObject?[] shapes = found < 0 ? [.. MapObject.FindAt(land, map, place)] : [];
        goesDeeper = isAgain && this.shape != null && shapes.Contains(this.shape);
        var shape = goesDeeper ? this.shape : shapes.FirstOrDefault();
        if (found < 0 && shape?.HasSprites(land) != true) found = land.FindBuilding(place, Beside / land.zoom);
        Choose(found, found < 0 ? shape : null);
    }

    public void Move(Vector2 place)
    {
        if (start is not { } from || (building < 0 && shape == null)) return;
        way = place - from;
        isDragging |= way.magnitude > Unsteady;
        if (isDragging && corner == null) Carry(view.land!);
    }

    public void Release(Vector2 place)
    {
        var (isDrag, moved) = (isDragging, way);
        EndDrag();
        if (!isDrag)
        {
            if (goesDeeper) ChooseBelow(place);
            return;
        }
        if (corner != null) corners.Release(view.land!, moved);
        else if (!IsPutBack(place, moved)) Drop(moved);
        Chosen?.Invoke(); // shows the panel of the selected object again, which is hidden during a drag
    }

    public void Cancel()
    {
        corners.held = null;
        EndDrag();
    }

    /// <summary>Selects the next lower object at a place. After the lowest one, it starts again at the top.</summary>
    private void ChooseBelow(Vector2 place)
    {
        MapObject?[] shapes = [.. MapObject.FindAt(view.land!, map, place)];
        Choose(shape: shapes[(Array.IndexOf(shapes, shape) + 1) % shapes.Length]);
    }

    private void Drop(Vector2 moved)
    {
        if (building >= 0) buildings.Move(building, map.points.list[building].position + moved);
        else if (shape is { } dragged) work.Move(dragged, moved);
    }

    /// <summary>
    /// Whether a dragged object returns to its old place because it was dropped on a panel. If its base is still in the area for buildings, it is
    /// placed there instead, since the player may have dragged a tall building by its roof.
    /// </summary>
    private bool IsPutBack(Vector2 place, Vector2 moved)
    {
        if (!view.IsCovered(place) || (building < 0 && shape?.HasSprites(view.land!) != true)) return false;
        var home = building >= 0 ? map.points.list[building].position : shape!.Value.GetMiddle(map);
        return !BuildingPlacement.area.Contains(home + moved);
    }

    private void EndDrag()
    {
        if (isDragging) view.land!.Populate(edited.state);
        start = null;
        isDragging = false;
        carried = Vector2.zero;
    }

    public void Draw(Painter painter, EditorCamera land)
    {
        if (building >= 0 && building < land.buildings.Count) DrawRing(painter, land.WorldToScreen(land.buildings[building].position), land.zoom);
        if (shape is not { } chosen) return;
        if (isDragging && corner != null)
        {
            corners.DrawDrag(painter, land, way);
            return;
        }
        foreach (var (twin, image) in chosen.FindCopies(map, work.symmetry))
        {
            using var area = land.ToScreen(chosen.list.Get(map, twin)!, isDragging ? way * image : Vector2.zero);
            painter.Outline(area, Theme.accent, 5);
        }
        if (!isDragging) corners.DrawHandles(painter, land, chosen);
    }

    /// <summary>Moves the sprites of the dragged object and its copies.</summary>
    private void Carry(EditorCamera land)
    {
        if (building >= 0)
        {
            var home = map.points.list[building].position;
            foreach (var (twin, image) in buildings.FindCopies(building)) EditorCamera.Move(land.buildings[twin], (home + way) * image);
        }
        else if (shape is { } held)
            foreach (var (twin, image) in held.FindCopies(map, work.symmetry))
                foreach (var sprite in held.list.findSprites(land, twin)) EditorCamera.Move(sprite, sprite.position + (way - carried) * image);
        carried = way;
    }

    private static void DrawRing(Painter painter, Vector2 place, float zoom)
    {
        var radius = 100 * zoom;
        painter.Stroke(new(place.x - radius, place.y - radius / 2, 2 * radius, radius), Theme.accent, 5, radius / 2);
    }
}
