using VL2.ServerApi;

namespace VL2.Shop;

internal sealed class ChestsSection() : ShopSection(ShopPlace.Chests, "Shop|Chests", "icon/chest");

internal sealed class GoldSection() : ShopSection(ShopPlace.Gold, "Shop|Gold", "icon/coins");

internal sealed class GemsSection() : ShopSection(ShopPlace.Gems, "Shop|Gems", "icon/gems");

internal sealed class SkinsSection() : ShopSection(ShopPlace.Skins, "Shop|Skins", "icon/cloak");
