using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;
using static VL2.ServerApi.MerchantsShopResponseDataTO;

namespace VL2.Shop.Scenes;

/// <summary>The merchant who comes on some days.</summary>
internal static class MerchantScenes
{
    [GalleryScene("screens/merchant")]
    public static void Open()
    {
        AccountScenes.SignIn();
        SocialUtils.player.SetMerchants(Load(count: 1));
        WindowSystem.Show<MerchantScreen>();
    }

    [GalleryScene("screens/merchant/sold")]
    public static void OpenSold()
    {
        AccountScenes.SignIn();
        SocialUtils.player.SetMerchants(Load(count: 0));
        WindowSystem.Show<MerchantScreen>();
    }

    /// <summary>His cart stands in the village.</summary>
    [GalleryScene("screens/main-merchant")]
    public static Node OpenMain(Pictures pictures)
    {
        var land = MenuScenes.OpenMain(pictures);
        SocialUtils.player.SetMerchants(Load(count: 1));
        return land;
    }

    public static MerchantsShopResponseDataTO Load(int count)
    {
        ChallengeItemTO.PackCategoryTO.PackTO[] packs =
        [
            new() { count = count, priceGems = 30, items = [CraftManager.MakeCargo(Type.Border, 17, 1)] },
            new() { count = count, priceGold = 900, items = [CraftManager.MakeCargo(Type.Card, 8, 1)] },
            new() { count = 0, priceGems = 20, priceGemsOld = 25, items = [CraftManager.MakeCargo(Type.Chest, 13, 1)] },
        ];
        return new() { items = [new() { id = ProfileMerchants.Carter, categories = [new() { clientId = ProfileMerchants.Carter, endSeconds = 100_000, items = packs }] }] };
    }
}
