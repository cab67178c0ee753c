namespace VL2.ServerApi;

/// <summary>Where things lie at the market, from its beginning to its end. By these names others lead there.</summary>
public enum ShopPlace
{
    /// <summary>Nowhere: a page of its own sells it.</summary>
    None,
    Today,
    Merchant,
    Offers,
    Cards,
    Chests,
    Gear,
    Gold,
    Gems,
    Passes,
    Premium,
    Borders,
    Skins,
}
