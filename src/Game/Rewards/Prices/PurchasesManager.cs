using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Buys what the shop has, and knows how players come to what they lack for it.</summary>
public static class PurchasesManager
{
    /// <param name="product">The number of the product.</param>
    /// <param name="onEnd">Hears whether the player has the product now.</param>
    /// <param name="count">How many of it, where the price is for several.</param>
    /// <param name="others">The numbers of other products that the player has chosen for the same price.</param>
    /// <param name="onDrops">Hears what the purchase has brought, before the player sees it.</param>
    public static void Buy(CostButtonComponent button, long product, Action<bool>? onEnd = null, int count = 0, long[]? others = null,
        Action<DropItemResponseTO[]>? onDrops = null)
        => new Purchase<FairBuyResponseTO>(button)
        {
            request = answer => NetworkManager.BuyShopFair(product, answer, count, others),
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

    /// <summary>Buys something that only an event sells.</summary>
    /// <param name="number">The number of the event.</param>
    public static void BuyForEvent(CostButtonComponent button, long product, int number) => new Purchase<FairBuyResponseTO>(button)
    {
        request = answer => NetworkManager.BuyShopFairChallenge(product, number, answer),
        drops = data => data.chests,
    }.Start(OnEnd);

    /// <summary>Buys exactly so much gold.</summary>
    public static void BuyGold(CostButtonComponent button, int gold) => new Purchase<ModelTO>(button)
    {
        request = answer => NetworkManager.BuyShopGold(gold, answer),
        drops = _ => [new() { slots = [CraftManager.MakeCargo(GiftType.Gold, 0, gold)] }],
    }.Start(OnEnd);

    /// <summary>Called when the player has bought something, and has seen it.</summary>
    public static event Action? Bought;

    /// <summary>Tells what is missing for a price, and where it can be had.</summary>
    /// <param name="onClose">Hears whether the player can pay now, and wants to go on.</param>
    /// <param name="goods">What the player wants to buy; null for what isn't sold.</param>
    public static void ShowPopup(CostTO[] costs, Action<bool> onClose, CargoTO[]? goods = null)
    {
        var window = WindowSystem.Show<ResourceFinderScreen>(screen => screen.OnParametersPass(costs, goods),
            answer => onClose(answer == ResourceFinderScreen.GoOn));
        if (window == null) onClose(false);
    }

    private static void OnEnd(bool hasWorked)
    {
        if (!hasWorked) return;
        TutorialCounter.AddPurchase();
        Bought?.Invoke();
    }
}
