using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>A product as it is displayed.</summary>
/// <param name="price">The price; empty if there is none.</param>
/// <param name="Buy">Handles a press on the product's button, for example by starting the purchase.</param>
public sealed record Product(CargoTO[] content, CostTO[] price, Action<CostButtonComponent> Buy)
{
    /// <param name="onEnd">Called with whether the purchase succeeded.</param>
    public static Product Of(ProductTO product, Action<bool>? onEnd = null)
    {
        if (product.waitSeconds > 0) return Coming(product);
        var look = product.content is [var only] ? ProfileSkin.Of(only) : null;
        return new(product.content ?? [], product.price ?? [], button => PurchasesManager.Buy(button, product.id, onEnd))
        {
            oldPrice = product.oldPrice ?? [], bonus = FindBonus(product),
            isSold = product.isSold, hasEnough = product.hasEnough, countLeft = product.left,
            secondsToReturn = product is { place: MarketSection.Today, isSold: true, hasEnough: false, price: null or [] } ? GetSecondsOfDay : null,
            note = FindMark(product) is { } mark ? text => text.SetText(mark) : look != null ? text => text.ShowLookOwner(look) : FindWearer(product),
            title = look != null ? () => Localization.Get(look.info.GetTitle()) : null,
            display = look != null ? ProductDisplay.Of<ProductSkinComponent>(part => part.SetInfo(look)) : null,
        };
    }

    /// <summary>The bonus that an event adds to a purchase. It is hidden until the player has unlocked events.</summary>
    internal static CargoTO? FindBonus(ProductTO product) => FeaturesManager.IsAvailable(FeatureId.Events) ? product.bonus : null;

    /// <summary>Seconds until the next free daily products.</summary>
    internal static double GetSecondsOfDay() => SocialUtils.player.shop.GetSeconds(MarketSection.Today);

    /// <summary>The label for the best price or the most popular product; null for other products.</summary>
    private static string? FindMark(ProductTO product) => product switch
    {
        { bestPrice: true, mostPopular: true } => "Shop|BestAndPopular",
        { bestPrice: true } => "Shop|Best",
        { mostPopular: true } => "Shop|Popular",
        _ => null,
    };

    /// <summary>Writes the name of the only hero who can wear the product; null if the product isn't gear for a single hero.</summary>
    private static Action<TextComponent>? FindWearer(ProductTO product)
        => product.content is [var only] && GameResourcesManager.Get(only).subject is HeroInventoryItemInfo { heroClientIds: [var wearer] }
            ? text => text.SetText("Look|OfHero", HeroesManager.GetInfo(wearer)!.GetTitle()) : null;

    /// <summary>A free product that returns after some time. Until then, a press shows the remaining time.</summary>
    private static Product Coming(ProductTO product)
    {
        var shop = SocialUtils.player.shop;
        return new(product.content!, [], button =>
        {
            if (shop.GetWait(product.id) == 0) PurchasesManager.Buy(button, product.id);
            else WaitScreen.Open(new(product.content![0], () => shop.GetWait(product.id), product.isSold ? null : Skip) { product = product.id });
        })
        { secondsToReturn = () => shop.GetWait(product.id) };

        void Skip(CostButtonComponent button, Action<bool> onEnd) => PurchasesManager.Buy(button, product.id, onEnd);
    }

    /// <summary>The usual price, which is shown only if it is higher than the current price.</summary>
    public CostTO[] oldPrice { get; init; } = [];

    /// <summary>A small additional gift.</summary>
    public CargoTO? bonus { get; init; }

    /// <summary>Whether the product has been bought or taken, or the player has no use for more of it.</summary>
    public bool isSold { get; init; }

    /// <summary>Whether the product isn't sold because the player has no use for more of it.</summary>
    public bool hasEnough { get; init; }

    /// <summary>The text of a button that shows no price, and only leads to another window.</summary>
    public LocalizationKey way { get; init; }

    /// <summary>Seconds until a free product returns; null if there is nothing to wait for.</summary>
    public Func<double>? secondsToReturn { get; init; }

    /// <summary>Whether the product returns later, and its button shows the remaining time.</summary>
    public bool isReturning => secondsToReturn != null && !isSold;

    /// <summary>Whether the product is free and available.</summary>
    public bool isFree => price.Length == 0 && !isSold && !isReturning && way.IsNone();

    /// <summary>A picture to show instead of the contents.</summary>
    public PictureId picture { get; init; }

    /// <summary>A custom component to show instead of the contents.</summary>
    public ProductDisplay? display { get; init; }

    /// <summary>The name, if it doesn't follow from the contents.</summary>
    public Func<string>? title { get; init; }

    /// <summary>Fills a short line below the name.</summary>
    public Action<TextComponent>? note { get; init; }

    /// <summary>Seconds until a sold-out product is restocked; null if it isn't restocked, or if the time isn't shown.</summary>
    public Func<double>? secondsUntilMore { get; init; }

    /// <summary>How many more the player can buy; null if the number isn't shown.</summary>
    public int? countLeft { get; init; }

    /// <summary>Whether to mark the product as new.</summary>
    public bool isNew { get; init; }

    /// <summary>
    /// Whether to highlight the product, because something is ready there, or the player can pay for it with a resource that has no other use.
    /// </summary>
    public bool isHighlighted { get; init; }

    /// <summary>Whether the product is included in the number on the shop's button and on the tab of its section.</summary>
    public bool isReady => isFree || (isHighlighted && !isSold);
}

/// <summary>A custom display of a product.</summary>
public abstract record ProductDisplay
{
    /// <param name="fill">Fills the component, which may still show another product.</param>
    public static ProductDisplay Of<T>(Action<T> fill) where T : WindowComponent, new() => new ComponentDisplay<T>(fill);

    /// <summary>Fills and returns the given component if its type fits, otherwise a new component.</summary>
    internal abstract WindowComponent Show(WindowComponent? part);

    private sealed record ComponentDisplay<T>(Action<T> fill) : ProductDisplay where T : WindowComponent, new()
    {
        internal override WindowComponent Show(WindowComponent? part)
        {
            var display = part as T ?? new T();
            fill(display);
            return display;
        }
    }
}
