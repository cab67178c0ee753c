using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>The light of an hour, on the land and on all that stands there.</summary>
public sealed class Daylight : Node
{
    public Color color { get; set; }

    protected override void Draw(Painter painter)
    {
        if (color.a > 0) painter.Fill(GroundFrame.land, color);
    }
}
