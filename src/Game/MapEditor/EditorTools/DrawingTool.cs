using System.Runtime.InteropServices;
using KX;
using Stage.Drawing;
using VL2.MapEditor.Terrain;

namespace VL2.MapEditor.EditorTools;

/// <summary>The tool that draws terrain. A closed stroke becomes an area, and an open stroke a band.</summary>
/// <param name="meets">Called with the place of a stroke that is too short for a shape. Returns whether a building there was selected.</param>
internal sealed class DrawingTool(TerrainEditor terrainEditor, TerrainType kind, Color color, Action onDrawn, Func<Vector2, bool> meets) : IEditorTool
{
    private readonly List<Vector2> stroke = [];

    public void Press(Vector2 position)
    {
        stroke.Clear();
        stroke.Add(position);
    }

    public void Move(Vector2 position)
    {
        if (stroke.Count > 0 && Vector2.Distance(stroke[^1], position) > 8) stroke.Add(position);
    }

    public void Release(Vector2 position)
    {
        var isDrawn = terrainEditor.Draw(kind, stroke);
        stroke.Clear();
        if (!isDrawn && meets(position)) return;
        if (!isDrawn) Drop(position);
        onDrawn();
    }

    public void Drop(Vector2 position) => terrainEditor.Put(kind, position);

    public void Cancel() => stroke.Clear();

    public void Draw(Painter painter, EditorCamera camera)
    {
        foreach (var operation in terrainEditor.symmetry.images.Prepend(SymmetryOperation.self))
        {
            var seen = stroke.ConvertAll(position => camera.WorldToScreen(position * operation));
            painter.Line(CollectionsMarshal.AsSpan(seen), color.WithAlpha(operation == SymmetryOperation.self ? 0.8f : 0.45f),
                StrokeConverter.Width * camera.zoom);
        }
    }
}
