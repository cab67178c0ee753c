using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Films;
using VL2.Profiles;

namespace VL2.Shop;

/// <summary>A picture of an offer. Like the button below it, it leads to its poster.</summary>
internal sealed class OfferPictureComponent : ButtonComponent
{
    private const float Width = 250, Height = 190, LowWidth = 190, LowHeight = 110;

    private readonly StillComponent still = new();

    public OfferPictureComponent()
    {
        (kind, layout, padding, skipsNavigation) = (ButtonKind.Bare, StackLayout.instance, 0, true);
        Add(still.Align(Align.Center, Align.End));
    }

    public override string? description => null;

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        painter.DrawShadow(new Vector2(size.x / 2, size.y), still.size.x);
    }

    public void SetInfo(ProfileOffer offer)
    {
        if (WindowSystem.isLow) still.Size(LowWidth, LowHeight);
        else still.Size(Width, Height);
        OfferInfo.Find(offer)!.Show(still, offer);
        SetCallback(() => OffersManager.Show(offer));
    }
}
