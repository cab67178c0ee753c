using KX;
using Stage.Drawing;

namespace VL2.MapEditor.EditorTools;

/// <summary>The tool that places a new building, wall or decoration where the player presses.</summary>
/// <param name="meets">Handles a press on an existing building. Returns false if there is no building at the place.</param>
internal sealed class PlacementTool(Action<Vector2> put, Func<Vector2, bool> meets) : IEditorTool
{
    /// <summary>
    /// Within this distance of the previous press, a press places another object instead of selecting the one that is already there.
    /// </summary>
    private const float Same = 20;

    private Vector2? last;

    public void Press(Vector2 position) { }

    public void Move(Vector2 position) { }

    public void Release(Vector2 position)
    {
        var isAgain = last is { } before && Vector2.Distance(before, position) < Same;
        last = position;
        if (isAgain || !meets(position)) put(position);
    }

    public void Drop(Vector2 position) => put(position);

    public void Cancel() { }

    public void Draw(Painter painter, EditorCamera camera) { }
}
