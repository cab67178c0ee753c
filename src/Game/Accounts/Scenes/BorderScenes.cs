using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Accounts.Scenes;

/// <summary>Borders for portraits, own ones and others.</summary>
internal static class BorderScenes
{
    /// <summary>One that is worn.</summary>
    [GalleryScene("screens/borders")]
    public static void Open() => Show(border: 3);

    /// <summary>One that can be bought, and moves.</summary>
    [GalleryScene("screens/borders/sold")]
    public static void TryOn() => Show(border: 11);

    [GalleryScene("screens/borders/won")]
    public static void TryOnWon() => Show(border: 15);

    /// <summary>Tells what the shop sells.</summary>
    public static void FillShop() => ServerTables.instance.products.data = new()
    {
        avatarBorders = [.. Enumerable.Range(4, 9).Select(id => new ProductAvatarBorderTO { id = $"{id}", borderId = id, price = id < 10 ? "20" : "45" })],
    };

    private static void Show(int border)
    {
        AccountScenes.SignIn();
        FillShop();
        WindowSystem.Show<AvatarsShopScreen>(screen => screen.OnParametersPass(AvatarsManager.GetBorder(border)!));
    }
}
