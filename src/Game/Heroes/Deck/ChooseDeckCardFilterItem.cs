using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Surfaces;

namespace VL2.Heroes;

/// <summary>A slot of a hero with the card in it. Whoever presses it sees what else could lie there.</summary>
public sealed class ChooseDeckCardFilterItem : CardItemComponent
{
    private readonly HollowSurface hollow = new(Theme.hollow, Theme.slotRadius);

    protected override void Draw(Painter painter)
    {
        painter.Draw(hollow, new(0, 0, size.x, size.y), Color.white);
        base.Draw(painter);
    }
}
