using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Gallery;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop.Scenes;
using VL2.UI;
using static VL2.ServerApi.GiftKinds;

namespace VL2.Heroes.Scenes;

/// <summary>Gear at the market, in the catalogue and in rewards.</summary>
internal static class GearScenes
{
    private static readonly CargoTO[] ten =
    [
        Make(GiftType.HeroInventoryItem, 10010, 3), Make(GiftType.HeroInventoryItem, 10030, 2), Make(GiftType.HeroInventoryItem, 10050, 1),
        Make(GiftType.HeroInventoryItem, 10021, 2), Make(GiftType.HeroInventoryItem, 10042, 1), Make(GiftType.HeroInventoryItem, 10033, 1),
    ];

    [GalleryScene("screens/shop/gear")]
    public static Node OpenMarket(Pictures pictures)
    {
        Fill();
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        HomeScreen.current!.OpenShop(MarketSection.Gear);
        return new SceneBackground();
    }

    /// <summary>The tooltip with the chances of each rarity.</summary>
    [GalleryScene("screens/shop/gear/chances")]
    public static Node OpenChances(Pictures pictures)
    {
        var land = OpenMarket(pictures);
        WindowSystem.Find<MainScreen>()!.FindAllInChildren<GearDrawComponent>().First().OnSubmit();
        return land;
    }

    /// <summary>The catalogue with the gear of all heroes.</summary>
    [GalleryScene("screens/gear")]
    public static void OpenAll()
    {
        Fill();
        WindowSystem.Show<HeroInventoryItemsInfoScreen>();
    }

    /// <summary>The catalogue of a hero's gear, starting with the gear for higher levels.</summary>
    [GalleryScene("screens/gear/hero")]
    public static void OpenForHero()
    {
        Fill();
        WindowSystem.Show<HeroInventoryItemsInfoScreen>(screen => screen.OnParametersPass(SocialUtils.player.GetHeroItem(1)!, looksAhead: true));
    }

    /// <summary>A piece that the player has never had.</summary>
    [GalleryScene("screens/gear/missing")]
    public static void OpenMissing()
    {
        OpenAll();
        var missing = HeroInventoryItemsInfoScreen.all.First(item => item.stars > 1 && !HeroInventoryItemsInfoScreen.HasHad(item));
        WindowSystem.Show<HeroInventoryDisassembleScreen>(screen => screen.OnParametersPass(missing));
    }

    [GalleryScene("reveal/gear")]
    public static void Reveal() => Open(Make(GiftType.HeroInventoryItem, 10033, 1));

    [GalleryScene("reveal/gear-ten")]
    public static void RevealTen() => Open(ten).OpenAll();

    [GalleryScene("reveal/artifact")]
    public static void RevealArtifact() => Open(Make(GiftType.Artifact, 523, 1));

    private static ContentComponent Open(params CargoTO[] things)
    {
        Fill();
        return WindowSystem.Show<OpenChestScreen>(screen => screen.OnParametersPass([], DropEntry.Of([new() { slots = things }])))!
            .Get<ContentComponent>()!;
    }

    private static void Fill()
    {
        var player = BagScenes.Fill();
        ShopScenes.Fill(player);
        player.resources = new(gold: 12_345, gems: 678, spareParts: 95);
        player.features.SetData(1L << (int)FeatureId.Shop | 1L << (int)FeatureId.Gear | 1L << (int)FeatureId.Forge);
        player.heroInventoryOpenedItems = [.. HeroInventoryManager.gear.all.Where(item => item.rarity < HeroInventoryItemRarity.EPIC)
            .Select(item => item.clientId)];
        SampleProducts.Put(player, Draw(1, Currency.SpareParts, 10), Draw(1, Currency.Gems, 12), Draw(10, Currency.SpareParts, 90, apart: 100),
            Draw(10, Currency.Gems, 100, apart: 120));
    }

    /// <param name="apart">The price of the same number of pieces if they are bought singly; 0 if it isn't higher.</param>
    private static ProductTO Draw(int pieces, Currency currency, int cost, int apart = 0)
    {
        var product = SampleProducts.Make(MarketSection.Gear, default, Make(GiftType.HeroInventoryItem, 0, pieces));
        product.price = [new() { currency = new(currency, cost) }];
        product.oldPrice = apart == 0 ? null : [new() { currency = new(currency, apart) }];
        return product;
    }
}
