namespace VL2.UI;

/// <summary>Where things lie in the shop, from its beginning to its end. By these names others lead there.</summary>
public enum ShopPlace
{
    Today,
    Merchant,
    Offers,
    Cards,
    Chests,
    Gold,
    Gems,
    Passes,
    Premium,
    Borders,
}
