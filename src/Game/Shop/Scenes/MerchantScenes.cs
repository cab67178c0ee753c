using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop.Scenes;

/// <summary>The travelling merchant, who comes on some days.</summary>
internal static class MerchantScenes
{
    [GalleryScene("screens/merchant")]
    public static void Open()
    {
        AccountScenes.SignIn();
        SampleProducts.Put(SocialUtils.player, Load(isSold: false));
        WindowSystem.Show<MerchantScreen>();
    }

    [GalleryScene("screens/merchant/sold")]
    public static void OpenSold()
    {
        AccountScenes.SignIn();
        SampleProducts.Put(SocialUtils.player, Load(isSold: true));
        WindowSystem.Show<MerchantScreen>();
    }

    /// <summary>An artifact on the cart, with the description of its effect.</summary>
    [GalleryScene("screens/merchant/artifact")]
    public static void OpenArtifact()
    {
        AccountScenes.SignIn();
        var artifact = SampleProducts.Make(MarketSection.Merchant, new(gold: 0, gems: 60), CraftManager.MakeCargo(GiftType.Artifact, 510, 1));
        artifact.endSeconds = 100_000;
        SampleProducts.Put(SocialUtils.player, [.. Load(isSold: false)[..2], artifact]);
        WindowSystem.Show<MerchantScreen>()!.FindAllInChildren<ProductItemComponent>().Last().OnSubmit();
    }

    /// <summary>The main menu with the merchant's cart in the village.</summary>
    [GalleryScene("screens/main-merchant")]
    public static Node OpenMain(Pictures pictures)
    {
        var land = MenuScenes.OpenMain(pictures);
        SocialUtils.player.features.SetData(1L << (int)FeatureId.Shop);
        SampleProducts.Put(SocialUtils.player, Load(isSold: false));
        return land;
    }

    /// <summary>The goods on the merchant's cart.</summary>
    public static ProductTO[] Load(bool isSold)
    {
        ProductTO[] things =
        [
            SampleProducts.Make(MarketSection.Merchant, new(gold: 0, gems: 30), CraftManager.MakeCargo(GiftType.Border, 17, 1)),
            SampleProducts.Make(MarketSection.Merchant, new(gold: 900, gems: 0), CraftManager.MakeCargo(GiftType.Card, 8, 1)),
            SampleProducts.Make(MarketSection.Merchant, new(gold: 0, gems: 48), CraftManager.MakeCargo(GiftType.Chest, 13, 1)),
        ];
        things[^1].oldPrice = new CostResources(gold: 0, gems: 60).ToCostArray();
        foreach (var thing in things) (thing.isSold, thing.endSeconds) = (isSold, 100_000);
        return things;
    }
}
