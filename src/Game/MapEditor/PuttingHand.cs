using KX;
using Stage.Drawing;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor;

/// <summary>Puts a new building where it is pressed, or near there.</summary>
internal sealed class PuttingHand(Buildings buildings, PointType type, Action<int> onPut) : IEditorTool
{
    public void Press(Vector2 place) { }

    public void Move(Vector2 place) { }

    public void Release(Vector2 place) => onPut(buildings.Put(type, place));

    public void Cancel() { }

    public void Draw(Painter painter, EditedLand land) { }
}
