using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.MapEditor.Terrain;

namespace VL2.MapEditor;

/// <summary>Chooses what lies on the land, and drags it to other places. What is like it on the other sides comes along.</summary>
internal sealed class MovingHand(LandComponent view, EditedMap edited, Buildings buildings) : IEditorTool
{
    /// <summary>Hands aren't steady, and a press needn't be a drag.</summary>
    private const float Unsteady = 12;

    private Vector2? start;
    private Vector2 way;

    /// <summary>The building that is changed now; -1 for none.</summary>
    public int building { get; private set; } = -1;

    /// <summary>What else is chosen, such as a lake.</summary>
    public LandShape? shape { get; private set; }

    public bool isDragging { get; private set; }

    /// <summary>Something else is chosen, or nothing.</summary>
    public event Action? Chosen;

    private MapData map => edited.state.map;

    public void Choose(int building = -1, LandShape? shape = null)
    {
        (this.building, this.shape) = (building, shape);
        Chosen?.Invoke();
    }

    public void Press(Vector2 place)
    {
        var found = view.land!.FindBuilding(place);
        Choose(found, found < 0 ? LandShape.FindAt(map, place) : null);
        start = place;
    }

    public void Move(Vector2 place)
    {
        if (start is not { } from || (building < 0 && shape == null)) return;
        way = place - from;
        isDragging |= way.magnitude > Unsteady;
        if (!isDragging || building < 0) return;
        var home = map.points.list[building].position;
        foreach (var (twin, image) in buildings.FindAlike(building)) view.land!.Move(twin, (home + way) * image);
    }

    public void Release(Vector2 place)
    {
        var (isDrag, moved) = (isDragging, way);
        Cancel();
        if (isDrag && building >= 0) buildings.Move(building, map.points.list[building].position + moved);
        else if (isDrag && shape is { } dragged) buildings.ChangeLand(dragged.list.isGround, map => dragged.Move(map, buildings.sides, moved));
    }

    public void Cancel()
    {
        if (isDragging) view.land!.Populate(edited.state);
        (start, isDragging) = (null, false);
    }

    public void Draw(Painter painter, EditedLand land)
    {
        if (building >= 0 && building < land.buildings.Count) DrawRing(painter, land.WorldToScreen(land.buildings[building].position), land.zoom);
        if (shape is not { } chosen) return;
        foreach (var (twin, image) in chosen.FindAlike(map, buildings.sides))
        {
            using var area = land.ToScreen(chosen.list.Get(map, twin)!, isDragging ? way * image : Vector2.zero);
            painter.Outline(area, Theme.accent, 5);
        }
    }

    private static void DrawRing(Painter painter, Vector2 place, float zoom)
    {
        var radius = 100 * zoom;
        painter.Stroke(new(place.x - radius, place.y - radius / 2, 2 * radius, radius), Theme.accent, 5, radius / 2);
    }
}
