using KX;
using Stage.Drawing;

namespace VL2.MapEditor.EditorTools;

/// <summary>A tool of the map editor. All places are in map coordinates.</summary>
internal interface IEditorTool
{
    void Press(Vector2 position);

    void Move(Vector2 position);

    void Release(Vector2 position);

    /// <summary>Places one object, for example when the player drags the tool from the palette onto the map.</summary>
    void Drop(Vector2 position) { }

    /// <summary>Called when the press is cancelled.</summary>
    void Cancel();

    /// <summary>Draws the tool's marks above the land, such as the outline of the selected object.</summary>
    void Draw(Painter painter, EditorCamera camera);
}
