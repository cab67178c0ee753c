using KX;
using Stage.Drawing;

namespace VL2.MapEditor.Hands;

/// <summary>Puts something new where the land is pressed.</summary>
internal sealed class PuttingHand(Action<Vector2> put) : IEditorTool
{
    public void Press(Vector2 place) { }

    public void Move(Vector2 place) { }

    public void Release(Vector2 place) => put(place);

    public void Cancel() { }

    public void Draw(Painter painter, EditedLand land) { }
}
