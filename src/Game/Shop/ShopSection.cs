using KX.Content;
using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>
/// A section of the market. Each subclass is found by reflection. By default, a section contains the products that the server has assigned to it.
/// </summary>
/// <param name="feature">The feature that unlocks the section.</param>
public abstract class ShopSection(MarketSection section, LocalizationKey title, PictureId icon, FeatureId feature = FeatureId.Shop)
{
    /// <summary>All sections in the order of display.</summary>
    public static readonly ShopSection[] all = [.. typeof(ShopSection).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(ShopSection))).Select(type => (ShopSection)Activator.CreateInstance(type)!)
        .OrderBy(section => section.place)];

    public MarketSection place { get; } = section;
    public LocalizationKey title { get; } = title;

    /// <summary>The icon of the section's tab.</summary>
    public PictureId icon { get; } = icon;

    /// <summary>Currencies that are used in this section, other than gold and gems.</summary>
    public virtual ResourceEffectItem[] ownMoney => [];

    /// <summary>Seconds until the products of the section change; null if they stay.</summary>
    public Func<double>? secondsLeft => shop.GetSeconds(place) > 0 ? () => shop.GetSeconds(place) : null;

    /// <summary>The server's products for this section.</summary>
    protected IEnumerable<ProductTO> sold => shop.GetProducts(place);

    /// <summary>
    /// Whether the section is hidden until its feature is unlocked, because its goods are useless before. Other sections appear after a number of
    /// battles even if their feature is still locked.
    /// </summary>
    protected virtual bool needsFeature => false;

    private static ProfileShop shop => SocialUtils.player.shop;

    private bool isOpen => needsFeature ? FeaturesManager.IsAvailable(feature) : SocialUtils.player.Knows(feature);

    /// <summary>Returns the products that the player can use; empty if the section is hidden.</summary>
    public IEnumerable<Product> GetProducts() => isOpen
        ? FindProducts().Where(product => !GameResourcesManager.AreTooEarly(product.content)) : [];

    protected virtual IEnumerable<Product> FindProducts() => sold.Select(product => Product.Of(product));
}
