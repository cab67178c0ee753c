using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.MapEditor.Terrain;

namespace VL2.MapEditor.Hands;

/// <summary>Chooses what lies on the land, and drags it to other places. What is like it on the other sides comes along.</summary>
internal sealed class MovingHand(LandComponent view, EditedMap edited, Buildings buildings, LandWork work) : IEditorTool
{
    /// <summary>Hands aren't steady, and a press needn't be a drag.</summary>
    private const float Unsteady = 12;

    /// <summary>
    /// How far beside a building a press still means it, on the screen. Buildings can be small there, and neither a finger nor the stick of a gamepad
    /// points well.
    /// </summary>
    private const float Beside = 24;

    private readonly CornerHand corners = new(edited, work);
    private Vector2? start;

    /// <summary>Where the last press was.</summary>
    private Vector2 pressed;

    /// <summary>Whether what is chosen was pressed once more at the same place: that means what lies below it, unless it is dragged.</summary>
    private bool goesDeeper;

    private Vector2 way;

    /// <summary>How far the thing that stands there has followed the hand already.</summary>
    private Vector2 carried;

    /// <summary>The building that is changed now; -1 for none.</summary>
    public int building { get; private set; } = -1;

    /// <summary>What is chosen beside buildings, such as a lake.</summary>
    public LandShape? shape { get; private set; }

    /// <summary>The corner of the chosen thing that was pressed last.</summary>
    public LandCorner? corner => corners.held;

    public bool isDragging { get; private set; }

    /// <summary>Something else is chosen, or nothing.</summary>
    public event Action? Chosen;

    private MapData map => edited.state.map;

    public void Choose(int building = -1, LandShape? shape = null)
    {
        if (building >= 0 || shape != corner?.shape) corners.held = null;
        (this.building, this.shape) = (building, shape);
        Chosen?.Invoke();
    }

    /// <summary>Goes to another state of the map. What is chosen stays so, as long as it is there.</summary>
    public void Follow(Action step)
    {
        var (before, building, shape, corner) = (map, this.building, this.shape, this.corner);
        Choose(); // until it is found again, nobody shows it
        step();
        if (building >= 0) Choose(SameThing.Find(building, before, map));
        if (shape == null || SameThing.Find(shape.Value, before, map) is not { } same) return;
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
            isDragging = corner!.Value.isNew; // it is there at once
            return;
        }
        LandShape?[] shapes = found < 0 ? [.. LandShape.FindAt(land, map, place)] : [];
        goesDeeper = isAgain && this.shape != null && shapes.Contains(this.shape);
        var shape = goesDeeper ? this.shape : shapes.FirstOrDefault();
        if (found < 0 && shape?.IsStanding(land) != true) found = land.FindBuilding(place, Beside / land.zoom);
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
        LetGo();
        if (!isDrag)
        {
            if (goesDeeper) ChooseBelow(place);
            return;
        }
        if (corner != null) corners.Release(view.land!, moved);
        else if (!IsPutBack(place, moved)) LayDown(moved);
        Chosen?.Invoke(); // the board comes back, also where all is as it was
    }

    public void Cancel()
    {
        corners.held = null;
        LetGo();
    }

    /// <summary>Chooses the next thing at the place, and after the lowest one the uppermost.</summary>
    private void ChooseBelow(Vector2 place)
    {
        LandShape?[] shapes = [.. LandShape.FindAt(view.land!, map, place)];
        Choose(shape: shapes[(Array.IndexOf(shapes, shape) + 1) % shapes.Length]);
    }

    private void LayDown(Vector2 moved)
    {
        if (building >= 0) buildings.Move(building, map.points.list[building].position + moved);
        else if (shape is { } dragged) work.Move(dragged, moved);
    }

    /// <summary>
    /// Whether somebody has let go over a board what stands on the land: there nobody would see it. Whoever holds a high roof may reach a board while
    /// the building is still beside it.
    /// </summary>
    private bool IsPutBack(Vector2 place, Vector2 moved)
    {
        if (!view.IsCovered(place) || (building < 0 && shape?.IsStanding(view.land!) != true)) return false;
        var home = building >= 0 ? map.points.list[building].position : shape!.Value.GetMiddle(map);
        return !BuildingRoom.area.Contains(home + moved);
    }

    private void LetGo()
    {
        if (isDragging) view.land!.Populate(edited.state);
        start = null;
        isDragging = false;
        carried = Vector2.zero;
    }

    public void Draw(Painter painter, EditedLand land)
    {
        if (building >= 0 && building < land.buildings.Count) DrawRing(painter, land.WorldToScreen(land.buildings[building].position), land.zoom);
        if (shape is not { } chosen) return;
        if (isDragging && corner != null)
        {
            corners.DrawDrag(painter, land, way);
            return;
        }
        foreach (var (twin, image) in chosen.FindAlike(map, work.sides))
        {
            using var area = land.ToScreen(chosen.list.Get(map, twin)!, isDragging ? way * image : Vector2.zero);
            painter.Outline(area, Theme.accent, 5);
        }
        if (!isDragging) corners.DrawHandles(painter, land, chosen);
    }

    /// <summary>Lets what stands on the land follow the hand at once.</summary>
    private void Carry(EditedLand land)
    {
        if (building >= 0)
        {
            var home = map.points.list[building].position;
            foreach (var (twin, image) in buildings.FindAlike(building)) EditedLand.Move(land.buildings[twin], (home + way) * image);
        }
        else if (shape is { } held)
            foreach (var (twin, image) in held.FindAlike(map, work.sides))
                foreach (var sprite in held.list.findSprites(land, twin)) EditedLand.Move(sprite, sprite.position + (way - carried) * image);
        carried = way;
    }

    private static void DrawRing(Painter painter, Vector2 place, float zoom)
    {
        var radius = 100 * zoom;
        painter.Stroke(new(place.x - radius, place.y - radius / 2, 2 * radius, radius), Theme.accent, 5, radius / 2);
    }
}
