using KX;
using Stage.Drawing;

namespace VL2.MapEditor.Hands;

/// <summary>What a hand does on the land. Places are those of the map.</summary>
internal interface IEditorTool
{
    void Press(Vector2 place);

    void Move(Vector2 place);

    void Release(Vector2 place);

    /// <summary>Somebody has dragged what it holds from the board to this place: one lies there then, as large as most are.</summary>
    void Drop(Vector2 place) { }

    /// <summary>The press has come to nothing.</summary>
    void Cancel();

    /// <summary>Shows on the screen, over the land, what the hand is about to do.</summary>
    void Draw(Painter painter, EditedLand land);
}
