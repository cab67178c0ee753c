using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Views;

namespace VL2.UI.Components;

/// <summary>The <see cref="SideShield"/> of a side.</summary>
public sealed class SideShieldComponent : WindowComponent
{
    private PlayerInfo? side;

    public void SetSide(PlayerInfo side) => this.side = side;

    protected override void Draw(Painter painter)
    {
        if (side?.GetPalette() is { } palette) SideShield.Draw(painter, palette, rect); // not cached, because the player can change the colours
    }
}
