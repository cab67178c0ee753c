using Stage.Drawing;
using Stage.Scene;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.Shop.Scenes;

namespace VL2.Rewards.Scenes;

/// <summary>The window for something that isn't available yet.</summary>
internal static class WaitScenes
{
    [GalleryScene("screens/wait")]
    public static Node Open(Pictures pictures) => Open(pictures, canSkip: true);

    /// <summary>The window without a way to skip the wait.</summary>
    [GalleryScene("screens/wait/only")]
    public static Node OpenWithoutWay(Pictures pictures) => Open(pictures, canSkip: false);

    private static Node Open(Pictures pictures, bool canSkip)
    {
        var menu = MenuScenes.OpenMain(pictures);
        ShopScenes.Fill(SocialUtils.player);
        SocialUtils.player.availablePlacement = [new() { name = $"{(int)FreeUse.Wait}", countRemaining = 1 }];
        WaitScreen.Open(new(CraftManager.MakeCargo(GiftType.Chest, 13, 1), () => 5 * 3600 + 678, canSkip ? (_, onEnd) => onEnd(true) : null)
        {
            product = canSkip ? 900 : 0,
        });
        return menu;
    }
}
