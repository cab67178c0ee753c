using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>What lies on the merchant's cart, while he is there.</summary>
internal sealed class MerchantSection() : ShopSection(ShopPlace.Merchant, "Merchant|Title", "icon/cart");
