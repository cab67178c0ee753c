using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Surfaces;

namespace VL2.Shop;

/// <summary>A table as wide as its booth: a thick board on which the goods stand, and planks before it that bear names and prices.</summary>
internal sealed class CounterComponent : WindowComponent
{
    /// <summary>So much of the board lies behind the line on which the goods stand.</summary>
    public const float Behind = 18;

    private const float Thickness = 44;

    private readonly WoodSurface front = new(KX.Color.Lerp(Theme.wood, Theme.outline, 0.16f), Theme.buttonRadius);
    private readonly PlankSurface board = new(Theme.wood);

    protected override void Draw(Painter painter)
    {
        painter.Draw(front, new(0, Thickness / 2, size.x, size.y - Thickness / 2), KX.Color.white);
        painter.Draw(board, new(0, 0, size.x, Thickness), KX.Color.white);
    }
}
