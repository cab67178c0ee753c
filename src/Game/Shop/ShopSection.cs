using KX.Content;
using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>
/// Things that lie side by side at the market. Each place there has a class of its own, which is found by this base. It shows whatever the server has
/// put there, unless it says something else.
/// </summary>
/// <param name="feature">The part of the game with which the section opens.</param>
public abstract class ShopSection(ShopPlace place, LocalizationKey title, PictureId icon, FeatureId feature = FeatureId.Shop)
{
    /// <summary>All sections in the order in which they lie at the market.</summary>
    public static readonly ShopSection[] all = [.. typeof(ShopSection).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(ShopSection))).Select(type => (ShopSection)Activator.CreateInstance(type)!)
        .OrderBy(section => section.place)];

    public ShopPlace place { get; } = place;
    public LocalizationKey title { get; } = title;

    /// <summary>The picture on the tab of the section.</summary>
    public PictureId icon { get; } = icon;

    /// <summary>What players pay with in this section, beside gold and gems.</summary>
    public virtual ResourceEffectItem[] ownMoney => [];

    /// <summary>
    /// Tells in how many seconds other products come; null if they stay. It stands above the section, so no product needs a clock of its own.
    /// </summary>
    public Func<double>? secondsLeft => shop.GetSeconds(place) > 0 ? () => shop.GetSeconds(place) : null;

    /// <summary>What the server sells at this place.</summary>
    protected IEnumerable<ProductTO> sold => shop.GetProducts(place);

    /// <summary>Whether its things are of use only in that part, which some servers never open: nobody wants gear without a bag.</summary>
    protected virtual bool needsFeature => false;

    private static ProfileShop shop => SocialUtils.player.shop;

    private bool isOpen => needsFeature ? FeaturesManager.IsAvailable(feature) : SocialUtils.player.Knows(feature);

    /// <summary>What players can buy here now, and use. The section is hidden when there is nothing.</summary>
    public IEnumerable<Product> GetProducts() => isOpen
        ? FindProducts().Where(product => !GameResourcesManager.AreTooEarly(product.content)) : [];

    protected virtual IEnumerable<Product> FindProducts() => sold.Select(product => Product.Of(product));
}
