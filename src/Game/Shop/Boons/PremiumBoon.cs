using Stage.Texts;
using Stage.Windows.Components;
using VL2.Features;
using VL2.Notifications;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop.Boons;

/// <summary>Premium, represented by a firefly in a lantern. It adds gold to chests, and increases the number of daily quests.</summary>
internal sealed class PremiumBoon() : Boon("villager/firefly", "Premium|Title")
{
    public override bool isRunning => player.premium.IsActive();

    public override double secondsLeft => isRunning ? player.premium.secs : -1;

    public override CargoTO[] brought => player.premium.brought;

    /// <summary>Takes the free first days of premium; null if there are none.</summary>
    public override Action<CostButtonComponent>? take => gift != null ? button => PurchasesManager.Buy(button, gift.id) : null;

    /// <summary>
    /// Whether the main menu shows premium. The free first days are offered there only while the player has an unopened chest, because premium adds
    /// gold to chests.
    /// </summary>
    public override bool isInMainMenu
        => isRunning || (take != null && player.cargoes.Length > 0 && player.knowsOffers && FeaturesManager.IsAvailable(FeatureId.Shop));

    public override CostTO[]? price => gift == null ? product?.price : null;

    public override CargoTO[] goods => product!.content!;

    public override ProductTO? longer => gift == null ? sold.ElementAtOrDefault(1) : null;

    /// <summary>The bundle of premium and the season's pass.</summary>
    public override ProductTO? set => price == null || !FeaturesManager.IsAvailable(FeatureId.Season) ? null
        : player.shop.GetProducts(MarketSection.Passes).FirstOrDefault(product
            => !product.isSold && Array.Exists(product.content!, cargo => cargo.type == (int)GiftType.Premium));

    public override CargoTO? last => set != null ? SeasonPassManager.instance.road.steps.LastOrDefault()?.cargoPass : null;

    private static ProductTO? product => sold.FirstOrDefault();

    /// <summary>Premium for the normal duration, followed by premium for a longer time.</summary>
    private static IEnumerable<ProductTO> sold
        => all.Where(product => product.price is [_, ..] && !GameResourcesManager.IsTooEarly(product.price));

    private static ProductTO? gift => all.FirstOrDefault(product => product is { price: [], isSold: false });

    private static IEnumerable<ProductTO> all
        => player.shop.GetProducts(MarketSection.Premium).Where(product => product.content is [{ type: (int)GiftType.Premium }]);

    public override string Describe() => Localization.Get(player.IsToCome(FeatureId.Quests) ? "Premium|GoldText" : "Premium|Text",
        player.premium.goldPercent, player.premium.dailyQuests);

    public override void LabelGift(ButtonComponent button) => button.SetText("Premium|Gift", CountDays(gift!));

    public override void LabelPurchase(ButtonComponent button) => button.SetText("Premium|Days", CountDays(product!));

    public override void LabelExtension(ButtonComponent button) => button.SetText("Premium|Days", CountDays(longer!));

    public override void Buy(CostButtonComponent button) => PurchasesManager.Buy(button, product!.id);

    public override void LabelSet(ButtonComponent button) => button.SetText("Premium|WithPass");

    private static int CountDays(ProductTO product) => CraftManager.GetGiftValue(product.content![0]);
}

/// <summary>Notifies the player when premium has ended.</summary>
public sealed class PremiumEndNotifier() : ProfileObserver<PremiumEndNotifier>(CallbackEventType.PremiumChanged, CallbackEventType.BinDataChanged)
{
    private const string Key = "Premium.Running";

    protected override void Refresh()
    {
        var (isRunning, wasRunning) = (profile.premium.IsActive(), profile.binDataRaw.Get(Key) != 0);
        if (isRunning == wasRunning) return;
        profile.binDataRaw.Set(Key, isRunning ? 1 : 0);
        if (wasRunning)
            NotificationsManager.AddNew(new NotificationPicture(new PremiumBoon().figure, "Premium|Ended")
            {
                more = () => BoonScreen.Open(new PremiumBoon()),
            });
    }
}
