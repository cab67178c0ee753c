using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.MapEditor.Terrain;

namespace VL2.MapEditor.EditorTools;

/// <summary>Drags the corners of the selected object. A press on an edge adds a corner.</summary>
internal sealed class CornerTool(EditedMap edited, TerrainEditor terrainEditor)
{
    /// <summary>Distances on the screen at which a press hits a corner or an edge, and at which two corners merge.</summary>
    private const float AtCorner = 18, AtEdge = 12, Joined = 16;

    /// <summary>Half the width of a corner's handle on the screen.</summary>
    private const float Handle = 8;

    /// <summary>The selected or dragged corner; null if there is none.</summary>
    public MapObjectCorner? held { get; set; }

    private MapData map => edited.state.map;

    /// <param name="isFree">
    /// Whether there is no building at the place. If there is a building, only a press on the handle of a corner counts, because the player may mean
    /// the building.
    /// </param>
    /// <returns>Whether the press has hit a corner or added one.</returns>
    public bool Press(EditorCamera camera, MapObject? chosen, Vector2 position, bool isFree)
    {
        held = null;
        if (chosen is not { } mapObject) return false;
        held = MapObjectCorner.FindCorner(mapObject, map, position, (isFree ? AtCorner : Handle) / camera.zoom);
        if (isFree) held ??= MapObjectCorner.FindEdge(mapObject, map, position, AtEdge / camera.zoom);
        return held != null;
    }

    /// <summary>Moves the dragged corner to the place where it is released. The corner is deselected, since its index may change.</summary>
    public void Release(EditorCamera camera, Vector2 delta)
    {
        var corner = held!.Value;
        held = null;
        terrainEditor.Move(corner, delta, Joined / camera.zoom);
    }

    /// <summary>Draws a preview of the changed object, and of its copies on the other sides of a symmetrical map.</summary>
    public void DrawDrag(Painter painter, EditorCamera camera, Vector2 delta)
    {
        var corner = held!.Value;
        foreach (var (index, outline) in corner.PreviewDrag(map, terrainEditor.symmetry, delta, Joined / camera.zoom))
        {
            using var area = camera.ToScreen(outline.ToShape(), Vector2.zero);
            painter.Outline(area, Theme.accent, 5);
            if (index == corner.mapObject.index) DrawHandles(painter, camera, corner.mapObject, outline);
        }
    }

    public void DrawHandles(Painter painter, EditorCamera camera, MapObject chosen)
    {
        if (chosen.GetOutline(map) is { } outline) DrawHandles(painter, camera, chosen, outline);
    }

    private void DrawHandles(Painter painter, EditorCamera camera, MapObject chosen, Outline outline)
    {
        foreach (var (i, corner) in outline.corners.Index())
        {
            if (!chosen.IsFree(outline, i)) continue;
            var middle = camera.WorldToScreen(corner.place);
            var bounds = new Rect(middle.x, middle.y, 0, 0).Inset(-Handle);
            var isHeld = corner.isHeld || (held is { isNew: false } pressed && pressed.index == i);
            painter.Fill(bounds, isHeld ? Theme.accent : Theme.chalk, Handle);
            painter.Stroke(bounds, Theme.outline, 3, Handle);
        }
    }
}
