using KX.Content;
using VL2.UI;

namespace VL2.Shop;

/// <summary>
/// Things that lie side by side in the shop. Each subject tells of what it sells by a class of its own, which is found by this base.
/// </summary>
public abstract class ShopSection(ShopPlace place, LocalizationKey title, PictureId icon)
{
    /// <summary>In the order of the shop.</summary>
    public static readonly ShopSection[] all = [.. typeof(ShopSection).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(ShopSection))).Select(type => (ShopSection)Activator.CreateInstance(type)!).OrderBy(section => section.place)];

    public ShopPlace place { get; } = place;
    public LocalizationKey title { get; } = title;

    /// <summary>On the button that leads there.</summary>
    public PictureId icon { get; } = icon;

    /// <summary>When other things come, if they do. So no product needs a clock of its own.</summary>
    public virtual Func<double>? secondsLeft => null;

    /// <summary>What players can buy there now. Nobody sees the section when there is nothing.</summary>
    public abstract IEnumerable<Product> GetProducts();
}
