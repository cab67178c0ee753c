using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Surfaces;

namespace VL2.Heroes;

/// <summary>A slot for a card in a hero's deck, or for a booster.</summary>
public sealed class ChooseDeckCardFilterItem : CardItemComponent
{
    private const float LockSide = 44, LockAlpha = 0.55f;

    private readonly HollowSurface hollow = new(Theme.hollow, Theme.slotRadius);

    public bool isLocked { get; set; }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter); // draws the rim of a selected slot
        painter.Draw(hollow, rect, Color.white);
        if (!isLocked) return;
        var bounds = new Rect((size.x - LockSide) / 2, (size.y - LockSide) / 2, LockSide, LockSide);
        painter.Draw(painter.pictures.Get("icon/lock"), bounds, Color.white.WithAlpha(LockAlpha), Color.white);
    }
}
