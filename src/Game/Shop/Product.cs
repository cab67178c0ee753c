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

/// <summary>Something to buy, as players see it.</summary>
/// <param name="content">What the buyer gets.</param>
/// <param name="price">Empty for what is free.</param>
/// <param name="Buy">Starts the purchase of the button that was pressed.</param>
public sealed record Product(CargoTO[] content, CostTO[] price, Action<CostButtonComponent> Buy)
{
    /// <param name="onEnd">Hears whether the player has it now.</param>
    public static Product Of(ProductTO product, Action<bool>? onEnd = null)
    {
        if (product.waitSeconds > 0) return Coming(product);
        var look = product.content is [var only] ? ProfileSkin.Of(only) : null;
        return new(product.content ?? [], product.price ?? [], button => PurchasesManager.Buy(button, product.id, onEnd))
        {
            oldPrice = product.oldPrice ?? [], bonus = FindBonus(product),
            isSold = product.isSold, hasEnough = product.hasEnough, countLeft = product.left,
            comesIn = product is { place: ShopPlace.Today, isSold: true, hasEnough: false, price: null or [] } ? GetSecondsOfDay : null,
            note = FindMark(product) is { } mark ? text => text.SetText(mark) : look != null ? text => text.SayWhose(look) : FindWearer(product),
            title = look != null ? () => Localization.Get(look.info.GetTitle()) : null,
            face = look != null ? ProductFace.Of<SkinWareComponent>(part => part.SetInfo(look)) : null,
        };
    }

    /// <summary>What an event adds to a purchase. Newcomers know only their own feast, and that counts battles.</summary>
    internal static CargoTO? FindBonus(ProductTO product) => FeaturesManager.IsAvailable(FeatureId.Events) ? product.bonus : null;

    /// <summary>Counts the seconds until the free things of the next day are there.</summary>
    internal static double GetSecondsOfDay() => SocialUtils.player.shop.GetSeconds(ShopPlace.Today);

    /// <summary>Says what is special about a product beside the others; null if nothing is.</summary>
    private static string? FindMark(ProductTO product) => product switch
    {
        { bestPrice: true, mostPopular: true } => "Shop|BestAndPopular",
        { bestPrice: true } => "Shop|Best",
        { mostPopular: true } => "Shop|Popular",
        _ => null,
    };

    /// <summary>Says who alone can wear a piece of gear, which players want to know before they pay for it.</summary>
    private static Action<TextComponent>? FindWearer(ProductTO product)
        => product.content is [var only] && GameResourcesManager.Get(only).subject is HeroInventoryItemInfo { heroClientIds: [var wearer] }
            ? text => text.SetText("Look|OfHero", HeroesManager.GetInfo(wearer)!.GetTitle()) : null;

    /// <summary>A product that comes again by itself. Those who press it can have it at once.</summary>
    private static Product Coming(ProductTO product)
    {
        var shop = SocialUtils.player.shop;
        return new(product.content!, [], button =>
        {
            if (shop.GetWait(product.id) == 0) PurchasesManager.Buy(button, product.id);
            else WaitScreen.Open(new(product.content![0], () => shop.GetWait(product.id), product.isSold ? null : Skip) { product = product.id });
        })
        { comesIn = () => shop.GetWait(product.id) };

        void Skip(CostButtonComponent button, Action<bool> onEnd) => PurchasesManager.Buy(button, product.id, onEnd);
    }

    /// <summary>The price before, if the product is cheaper now.</summary>
    public CostTO[] oldPrice { get; init; } = [];

    /// <summary>A small gift that comes along with the content.</summary>
    public CargoTO? bonus { get; init; }

    /// <summary>Whether the player has bought all that there was.</summary>
    public bool isSold { get; init; }

    /// <summary>Whether the player could buy more, but has no use for it any more.</summary>
    public bool hasEnough { get; init; }

    /// <summary>What the button says in place of a price: it sells nothing, and only leads on.</summary>
    public LocalizationKey way { get; init; }

    /// <summary>Counts the seconds until something free that was taken is there again; null for all else.</summary>
    public Func<double>? comesIn { get; init; }

    /// <summary>Whether the product comes only later, and a press can bring it sooner.</summary>
    public bool isComing => comesIn != null && !isSold;

    /// <summary>Whether the product costs nothing, and is there to be taken.</summary>
    public bool isFree => price.Length == 0 && !isSold && !isComing && way.IsNone();

    /// <summary>A single picture in place of those of the content.</summary>
    public PictureId picture { get; init; }

    /// <summary>A part of its own that shows the product, where a picture tells too little.</summary>
    public ProductFace? face { get; init; }

    /// <summary>The name of the product, where that doesn't follow from its content.</summary>
    public Func<string>? title { get; init; }

    /// <summary>Writes a short line below the name.</summary>
    public Action<TextComponent>? note { get; init; }

    /// <summary>Counts the seconds until there are more of what has run out; null if none come, or nobody waits for them.</summary>
    public Func<double>? secondsUntilMore { get; init; }

    /// <summary>How many are left, if they can run out.</summary>
    public int? countLeft { get; init; }

    /// <summary>Whether the player hasn't seen the product before.</summary>
    public bool isNew { get; init; }

    /// <summary>Whether the price is in something that only this product takes, and the player has collected enough of it.</summary>
    public bool isEarned { get; init; }

    /// <summary>Whether the product is counted on the button that leads to the shop, and there on the tab of its section.</summary>
    public bool isCounted => isFree || ((isNew || isEarned) && !isSold);
}

/// <summary>Shows a product in a way of its own.</summary>
public abstract record ProductFace
{
    /// <param name="fill">Fills the part. It has to set everything that is seen, since the part may have shown another product before.</param>
    public static ProductFace Of<T>(Action<T> fill) where T : WindowComponent, new() => new Face<T>(fill);

    /// <summary>Fills the given part, or a new one if that is of another kind.</summary>
    internal abstract WindowComponent Show(WindowComponent? part);

    private sealed record Face<T>(Action<T> fill) : ProductFace where T : WindowComponent, new()
    {
        internal override WindowComponent Show(WindowComponent? part)
        {
            var face = part as T ?? new T();
            fill(face);
            return face;
        }
    }
}
