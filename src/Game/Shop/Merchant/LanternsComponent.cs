using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using VL2.Views;

namespace VL2.Shop;

/// <summary>Lets the lanterns of the merchant's cart shine when it is dark where the player sits.</summary>
internal sealed class LanternsComponent : WindowComponent
{
    private const int Evening = 18, Morning = 7;
    private const float Radius = 0.32f;

    protected override void Draw(Painter painter)
    {
        if (WallClock.UtcNow.LocalDateTime.Hour is >= Morning and < Evening) return;
        var cart = painter.pictures.Get("villager/merchant-cart");
        foreach (var lamp in cart.marks) painter.DrawGlow((lamp.from + lamp.to) / 2 * (size.y / cart.size.y), size.y * Radius, Theme.accent);
    }
}
