using System.Runtime.InteropServices;
using KX;
using Stage.Drawing;
using VL2.MapEditor.Terrain;

namespace VL2.MapEditor.EditorTools;

/// <summary>The tool that draws terrain. A closed stroke becomes an area, and an open stroke a band.</summary>
/// <param name="meets">Called with the place of a stroke that is too short for a shape. Returns whether a building there was selected.</param>
internal sealed class DrawingTool(TerrainEditor work, TerrainType kind, Color color, Action onDrawn, Func<Vector2, bool> meets) : IEditorTool
{
    private readonly List<Vector2> stroke = [];

    public void Press(Vector2 place)
    {
        stroke.Clear();
        stroke.Add(place);
    }

    public void Move(Vector2 place)
    {
        if (stroke.Count > 0 && Vector2.Distance(stroke[^1], place) > 8) stroke.Add(place);
    }

    public void Release(Vector2 place)
    {
        var isDrawn = work.Draw(kind, stroke);
        stroke.Clear();
        if (!isDrawn && meets(place)) return;
        if (!isDrawn) Drop(place);
        onDrawn();
    }

    public void Drop(Vector2 place) => work.Put(kind, place);

    public void Cancel() => stroke.Clear();

    public void Draw(Painter painter, EditorCamera land)
    {
        foreach (var image in work.symmetry.images.Prepend(SymmetryOperation.self))
        {
            var seen = stroke.ConvertAll(place => land.WorldToScreen(place * image));
            painter.Line(CollectionsMarshal.AsSpan(seen), color.WithAlpha(image == SymmetryOperation.self ? 0.8f : 0.45f),
                StrokeConverter.Width * land.zoom);
        }
    }
}
