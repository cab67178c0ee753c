using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.Views;

namespace VL2.Shop;

/// <summary>The merchant's cart in the player's village. A press opens a window with his goods.</summary>
public sealed class MerchantCartComponent : WindowComponent
{
    /// <summary>
    /// The largest and smallest height of the cart. If there is less room, the cart is hidden, and the merchant can be reached only through the shop.
    /// </summary>
    private const float Highest = 132, Lowest = 64;

    private const float Proportion = 260f / 170;

    private readonly ButtonComponent button = new() { kind = ButtonKind.Bare, padding = 0 };

    public MerchantCartComponent()
    {
        Add(button).Add(new HeroFigure { picture = "villager/merchant-cart" });
        button.Add(new LanternsComponent());
        button.layout = Stage.Windows.Layout.StackLayout.instance;
        button.SetCallback(() => WindowSystem.Show<MerchantScreen>());
        this.Follow(Refresh, CallbackEventType.ShopChanged, CallbackEventType.FeaturesChanged);
    }

    /// <summary>Whether the merchant is in the village, and there is enough room for his cart.</summary>
    public bool isSeen => active && button.active;

    /// <summary>The merchant doesn't come before the market, because he sells for gems, which new players don't know yet.</summary>
    private static bool isHere
        => SocialUtils.player.features.IsOpen(FeatureId.Shop) && SocialUtils.player.shop.GetProducts(MarketSection.Merchant).Any();

    /// <summary>Requests no room, because the cart uses whatever room is left.</summary>
    public override Vector2 Measure(Vector2 available) => Vector2.zero;

    protected override void ArrangeParts()
    {
        var height = MathF.Min(MathF.Min(size.y, size.x / Proportion), Highest);
        button.active = isHere && height >= Lowest;
        if (button.active) button.Arrange(new((size.x - height * Proportion) / 2, size.y - height, height * Proportion, height));
    }

    private void Refresh() => InvalidateLayout();
}

/// <summary>Lights the lanterns of the merchant's cart when it is evening or night in the player's time zone.</summary>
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
