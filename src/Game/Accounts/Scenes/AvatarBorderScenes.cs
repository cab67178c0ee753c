using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop.Scenes;

namespace VL2.Accounts.Scenes;

/// <summary>The screen with all borders for portraits.</summary>
internal static class AvatarBorderScenes
{
    /// <summary>A border that the player currently uses.</summary>
    [GalleryScene("screens/borders")]
    public static void Open() => Show(border: 3);

    /// <summary>An animated border that is for sale.</summary>
    [GalleryScene("screens/borders/sold")]
    public static void TryOn() => Show(border: 11);

    [GalleryScene("screens/borders/won")]
    public static void TryOnWon() => Show(border: 15);

    /// <summary>The borders in the shop.</summary>
    public static ProductTO[] MakeGoods()
        => [.. from id in Enumerable.Range(4, 9)
               select SampleProducts.Make(MarketSection.Borders, new(gold: 0, gems: id < 10 ? 20 : 45),
                   CraftManager.MakeCargo(GiftType.Border, id, 1))];

    private static void Show(int border)
    {
        AccountScenes.SignIn();
        SampleProducts.Put(SocialUtils.player, MakeGoods());
        WindowSystem.Show<AvatarsShopScreen>(screen => screen.OnParametersPass(AvatarsManager.GetBorder(border)!));
    }
}
