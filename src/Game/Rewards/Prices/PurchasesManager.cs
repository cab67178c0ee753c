using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Buys products, and shows players where to get the resources that they lack for a price.</summary>
public static class PurchasesManager
{
    /// <param name="product">The id of the product.</param>
    /// <param name="onEnd">Called with whether the purchase succeeded.</param>
    /// <param name="count">The quantity, if the player can choose it.</param>
    /// <param name="others">The ids of the other products that the player has chosen. The price includes them.</param>
    /// <param name="onDrops">Called with the contents of the purchase before they are shown.</param>
    public static void Buy(CostButtonComponent button, long product, Action<bool>? onEnd = null, int count = 0, long[]? others = null,
        Action<DropItemResponseTO[]>? onDrops = null)
        => new Purchase<FairBuyResponseTO>(button)
        {
            request = callback => NetworkManager.BuyShopFair(product, callback, count, others),
            drops = data =>
            {
                onDrops?.Invoke(data.chests ?? []);
                return data.chests;
            },
        }.Start(hasWorked =>
        {
            OnEnd(hasWorked);
            onEnd?.Invoke(hasWorked);
        });

    /// <summary>Buys a product that is sold only in an event.</summary>
    /// <param name="number">The id of the event.</param>
    public static void BuyForEvent(CostButtonComponent button, long product, int number) => new Purchase<FairBuyResponseTO>(button)
    {
        request = callback => NetworkManager.BuyShopFairChallenge(product, number, callback),
        drops = data => data.chests,
    }.Start(OnEnd);

    /// <summary>Buys an exact amount of gold.</summary>
    public static void BuyGold(CostButtonComponent button, int gold) => new Purchase<ModelTO>(button)
    {
        request = callback => NetworkManager.BuyShopGold(gold, callback),
        drops = _ => [new() { slots = [CraftManager.MakeCargo(GiftType.Gold, 0, gold)] }],
    }.Start(OnEnd);

    /// <summary>Raised after the player has bought a product or gold.</summary>
    public static event Action? Bought;

    /// <summary>Shows which resources are missing for a price, and where to get them.</summary>
    /// <param name="onClose">Called with whether the player can afford the price now and wants to continue.</param>
    /// <param name="goods">The goods that the player wants to buy; null if the price is for something else.</param>
    public static void ShowPopup(CostTO[] costs, Action<bool> onClose, CargoTO[]? goods = null)
    {
        var window = WindowSystem.Show<ResourceFinderScreen>(screen => screen.OnParametersPass(costs, goods),
            answer => onClose(answer == ResourceFinderScreen.Continue));
        if (window == null) onClose(false);
    }

    private static void OnEnd(bool hasWorked)
    {
        if (!hasWorked) return;
        TutorialCounter.AddPurchase();
        Bought?.Invoke();
    }
}
