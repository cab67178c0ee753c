using Stage.Windows.Components;
using VL2.Features;
using VL2.Rewards;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Shop.Boons;

/// <summary>Premium: a firefly in a lantern, by whose light there is more gold in chests, and more to do.</summary>
internal sealed class PremiumBoon() : Boon("villager/firefly", "Premium|Title")
{
    public override bool isRunning => player.premium.IsActive();

    public override double secondsLeft => isRunning ? player.premium.secs : -1;

    public override CargoTO[] brought => player.premium.brought;

    /// <summary>The first days are a gift.</summary>
    public override Action<CostButtonComponent>? take
        => player.premium.CanGetForFree(player.shop) ? button => PurchasesManager.Buy(button, player.shop.data.freePremium!.id) : null;

    /// <summary>The gift is offered when there is a chest that it makes fuller.</summary>
    public override bool isAtHome => isRunning || (take != null && player.cargoes.Length > 0 && FeaturesManager.IsAvailable(FeatureId.Shop));

    public override CostTO[]? price => take == null && product is { } sold ? player.shop.GetPrice(long.Parse(sold.inAppOriginal!)) : null;

    public override CargoTO[] goods => [CraftManager.MakeCargo(Type.Premium, 0, product!.days)];

    private static ShopPremiumTO? product => player.shop.products.premiums?.FirstOrDefault();

    public override void Describe(TextComponent text) => text.SetText("Premium|Text", player.premium.goldPercent, player.premium.dailyQuests);

    public override void NameGift(ButtonComponent button) => button.SetText("Premium|Gift", player.shop.data.freePremium!.days);

    public override void NamePurchase(ButtonComponent button) => button.SetText("Premium|Days", product!.days);

    public override void Buy(CostButtonComponent button) => PurchasesManager.Buy(button, long.Parse(product!.inAppOriginal!));
}
