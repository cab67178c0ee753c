using KX;
using Stage.Drawing;

namespace VL2.MapEditor.Hands;

/// <summary>The tool that places something new at each press.</summary>
/// <param name="meets">Called before anything is placed. Returns whether the press has selected something that is already there.</param>
internal sealed class PuttingHand(Action<Vector2> put, Func<Vector2, bool> meets) : IEditorTool
{
    /// <summary>The distance up to which a repeated press places another thing instead of selecting the last one.</summary>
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
