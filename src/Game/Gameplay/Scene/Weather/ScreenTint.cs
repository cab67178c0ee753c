using KX;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>Tints everything in view that is drawn before this node.</summary>
internal sealed class ScreenTint(Camera camera) : Node
{
    /// <summary>How far the colour reaches beyond the view, which may shake.</summary>
    private const float Margin = 60;

    public Color color { get; set; } = Color.clear;

    protected override void Draw(Painter painter)
    {
        if (color.a > 0) painter.Fill(camera.view.Inset(-Margin), color);
    }
}
