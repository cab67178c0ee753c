using KX;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.MapEditor;

/// <summary>Chooses buildings, and drags them to other places. Those like them on the other sides come along.</summary>
internal sealed class MovingHand(LandComponent view, EditedMap edited, Func<Sides> sides) : IEditorTool
{
    /// <summary>From the building to the hand, which can hold it anywhere.</summary>
    private Vector2 grip;
    private Vector2? start;

    /// <summary>All that move, each with where x and y point on its side.</summary>
    private readonly List<(int building, Vector2 image)> held = [];

    /// <summary>The building that is changed now; -1 for none.</summary>
    public int chosen { get; private set; } = -1;

    /// <summary>Another building is chosen, or none.</summary>
    public event Action? Chosen;

    public bool isDragging { get; private set; }

    public void Choose(int building)
    {
        chosen = building;
        Chosen?.Invoke();
    }

    public void Press(Vector2 place)
    {
        var building = view.land!.FindBuilding(place);
        if (building >= 0) (start, grip) = (place, place - edited.state.map.points.list[building].position);
        Choose(building);
    }

    public void Move(Vector2 place)
    {
        if (start is not { } from || (!isDragging && Vector2.Distance(from, place) < Unsteady)) return;
        if (!isDragging) Take();
        foreach (var (building, image) in held) view.land!.Move(building, (place - grip) * image);
    }

    public void Release(Vector2 place)
    {
        if (isDragging) Settle(place - grip);
        Cancel();
    }

    public void Cancel()
    {
        if (isDragging) view.land!.Populate(edited.state);
        (start, isDragging) = (null, false);
        held.Clear();
    }

    public void Draw(Painter painter, EditedLand land)
    {
        if (chosen < 0 || chosen >= land.buildings.Count) return;
        var (place, radius) = (land.WorldToScreen(land.buildings[chosen].position), 95 * land.zoom);
        painter.Stroke(new(place.x - radius, place.y - radius / 2, 2 * radius, radius), Theme.accent, 4, radius / 2);
    }

    /// <summary>Hands aren't steady, and a press needn't be a drag.</summary>
    private const float Unsteady = 12;

    private void Take()
    {
        isDragging = true;
        held.Add((chosen, Vector2.one));
        foreach (var image in sides().images)
            if (Sides.FindTwin(edited.state.map, chosen, image) is >= 0 and var twin) held.Add((twin, image));
    }

    private void Settle(Vector2 wanted)
    {
        var moved = held.ToArray();
        using var room = new BuildingRoom(edited.state.map, moved.Length > 1 ? sides() : Sides.none, [.. moved.Select(entry => entry.building)]);
        if (room.FindNear(wanted) is not { } place) return;
        edited.Change((_, map) =>
        {
            foreach (var (building, image) in moved) map.points.list[building].position = place * image;
            map.routes.list.Clear();
        });
    }
}
