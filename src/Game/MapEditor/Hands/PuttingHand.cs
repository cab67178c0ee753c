using KX;
using Stage.Drawing;

namespace VL2.MapEditor.Hands;

/// <summary>Puts something new where the land is pressed.</summary>
/// <param name="meets">Asked before anything is put, since the press may mean something that lies there already.</param>
internal sealed class PuttingHand(Action<Vector2> put, Func<Vector2, bool> meets) : IEditorTool
{
    /// <summary>A press that is this near to the last one means one more.</summary>
    private const float Same = 20;

    private Vector2? last;

    public void Press(Vector2 place) { }

    public void Move(Vector2 place) { }

    public void Release(Vector2 place)
    {
        var isAgain = last is { } before && Vector2.Distance(before, place) < Same;
        last = place;
        if (isAgain || !meets(place)) put(place);
    }

    public void Drop(Vector2 place) => put(place);

    public void Cancel() { }

    public void Draw(Painter painter, EditedLand land) { }
}
