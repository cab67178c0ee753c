using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Accounts.Scenes;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Shop.Scenes;

/// <summary>The market on a normal day.</summary>
internal static class ShopScenes
{
    private const int Noon = 16 * 3600;

    [GalleryScene("screens/shop")]
    public static Node Open(Pictures pictures) => Open(pictures, MarketSection.Today);

    [GalleryScene("screens/shop/cards")]
    public static Node OpenCards(Pictures pictures) => Open(pictures, MarketSection.Cards);

    [GalleryScene("screens/shop/chests")]
    public static Node OpenChests(Pictures pictures) => Open(pictures, MarketSection.Chests);

    [GalleryScene("screens/shop/gold")]
    public static Node OpenGold(Pictures pictures) => Open(pictures, MarketSection.Gold);

    [GalleryScene("screens/shop/gems")]
    public static Node OpenGems(Pictures pictures) => Open(pictures, MarketSection.Gems);

    [GalleryScene("screens/shop/frames")]
    public static Node OpenBorders(Pictures pictures) => Open(pictures, MarketSection.Borders);

    /// <summary>The looks for sale, of heroes and buildings.</summary>
    [GalleryScene("screens/shop/looks")]
    public static Node OpenSkins(Pictures pictures) => Open(pictures, MarketSection.Skins);

    [GalleryScene("screens/shop/heroes")]
    public static Node OpenHeroes(Pictures pictures) => Open(pictures, MarketSection.Heroes);

    /// <summary>The daily products when all of them are taken.</summary>
    [GalleryScene("screens/shop/sold")]
    public static Node OpenSold(Pictures pictures) => Open(pictures, MarketSection.Today, isSold: true);

    private static Node Open(Pictures pictures, MarketSection section, bool isSold = false)
    {
        Fill(AdvancedPlayer.SignIn(), isSold);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        HomeScreen.current!.OpenShop(section);
        return new SceneBackground();
    }

    public static void Fill(LocalProfile player, bool isSold = false)
    {
        player.features.SetData(1L << (int)FeatureId.Shop | 1L << (int)FeatureId.Quests | 1L << (int)FeatureId.Season | 1L << (int)FeatureId.Events);
        RouletteScenes.Describe(gems: 0);
        var points = CraftManager.MakeCargo(GiftType.ChallengePoint, 114, 10);
        player.SetShop(new()
        {
            validSec = Noon,
            rollPrice = new CostResources(gold: 0, gems: 5).ToCostArray(),
            gemsPerGold = 0.05f,
            hoursPerGem = 3,
            products =
            [
                .. MakeGoodsOfToday(isSold), .. MerchantScenes.Load(isSold: false), .. AvatarBorderScenes.MakeGoods(),
                .. new[] { 1, 6, 8, 13 }.Select((card, index)
                    => MakeRising(25 * (1 + index / 3), 25, CraftManager.MakeCargo(GiftType.Card, card, 1))),
                .. new[] { 1, 3 }.Select(hero => MakeRising(40, 40, CraftManager.MakeCargo(GiftType.Soul, hero, 1))),
                MakeSkin(GiftType.SkinHero, hero: 1, look: 3), MakeSkin(GiftType.SkinHero, hero: 3, look: 3),
                MakeSkin(GiftType.SkinHero, hero: 6, look: 3),
                MakeSkin(GiftType.SkinHeroBuilding, hero: 2, look: 1), MakeSkin(GiftType.SkinHeroBuilding, hero: 3, look: 1),
                MakeChest(12, gems: 10), MarkPopular(MakeChest(13, gems: 25)),
                MarkBest(MakeChest(14, gems: 60), points),
                MakeGold(250, gems: 10), MakeGold(800, gems: 30), MarkPopular(MarkBest(MakeGold(2800, gems: 100), points)),
                MakeGems(50, gold: 4000), MarkBest(MakeGems(200, gold: 15_000)),
            ],
        });
    }

    private static ProductTO[] MakeGoodsOfToday(bool isSold)
    {
        ProductTO[] goods =
        [
            SampleProducts.Make(MarketSection.Today, default, CraftManager.MakeCargo(GiftType.Gold, 0, 30)),
            SampleProducts.Make(MarketSection.Today, new(gold: 250, gems: 0), CraftManager.MakeCargo(GiftType.Chest, 12, 1)),
            SampleProducts.Make(MarketSection.Today, new(gold: 200, gems: 0), CraftManager.MakeCargo(GiftType.Soul, 2, 5)),
        ];
        foreach (var product in goods) (product.isSold, product.endSeconds) = (isSold, Noon);
        return [.. goods, MakeReturning(GiftType.Card, isSold ? 2 * 3600 : 0), MakeReturning(GiftType.Soul, 5 * 3600)];
    }

    /// <param name="wait">Seconds until the product returns.</param>
    private static ProductTO MakeReturning(GiftType type, int wait)
    {
        var product = SampleProducts.Make(MarketSection.Today, default, CraftManager.MakeCargo(type, 0, 1));
        product.id = 900 + (int)type;
        product.waitSeconds = wait;
        return product;
    }

    private static ProductTO MarkBest(ProductTO product, CargoTO? bonus = null)
    {
        product.bestPrice = true;
        product.bonus = bonus;
        return product;
    }

    private static ProductTO MarkPopular(ProductTO product)
    {
        product.mostPopular = true;
        return product;
    }

    private static ProductTO MakeChest(int chest, int gems)
        => SampleProducts.Make(MarketSection.Chests, new(gold: 0, gems), CraftManager.MakeCargo(GiftType.Chest, chest, 1));

    private static ProductTO MakeSkin(GiftType type, int hero, int look)
        => SampleProducts.Make(MarketSection.Skins, new(gold: 0, gems: 80), CraftManager.MakeCargo(type, hero, look));

    private static ProductTO MakeGold(int count, int gems)
        => SampleProducts.Make(MarketSection.Gold, new(gold: 0, gems), CraftManager.MakeCargo(GiftType.Gold, 0, count));

    private static ProductTO MakeGems(int count, int gold)
        => SampleProducts.Make(MarketSection.Gems, new(gold, gems: 0), CraftManager.MakeCargo(GiftType.Gems, 0, count));

    private static ProductTO MakeRising(int gold, int rise, CargoTO content)
    {
        var product = SampleProducts.Make(MarketSection.Cards, new(gold, gems: 0), content);
        product.rise = rise;
        product.endSeconds = Noon;
        return product;
    }
}
