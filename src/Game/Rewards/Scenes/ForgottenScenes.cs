using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Rewards.Scenes;

internal static class ForgottenScenes
{
    [GalleryScene("screens/forgotten")]
    public static void Open()
    {
        AccountScenes.SignIn();
        var player = SocialUtils.player;
        int[] chests = [11, 11, 11, 12, 13];
        player.SetInfo(new()
        {
            userId = 1,
            updateMask = (long)ProfileRequestMask.Cargoes,
            name = player.userName,
            cargoes = [.. chests.Select(chest => CraftManager.MakeCargo(Type.Chest, chest, 1))],
        });
        WindowSystem.Show<ForgottenRewardsScreen>();
    }
}
