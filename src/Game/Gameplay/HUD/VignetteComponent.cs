using KX;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>Leads the eye to the middle of the land.</summary>
internal sealed class VignetteComponent : WindowComponent
{
    private readonly VignetteSurface surface = new(Theme.outline.WithAlpha(0.42f));

    protected override void Draw(Painter painter) => painter.Draw(surface, rect, Color.white);
}
