using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.Seasons.Scenes;
using VL2.ServerApi;

namespace VL2.Rewards.Scenes;

/// <summary>The unclaimed rewards that are offered after the start of the game.</summary>
internal static class ForgottenRewardsScenes
{
    [GalleryScene("screens/forgotten")]
    public static void Open()
    {
        AccountScenes.SignIn();
        LeaveChests([11, 11, 11, 12, 13]);
        WindowSystem.Show<ForgottenRewardsScreen>();
    }

    /// <summary>Unclaimed rewards from every source.</summary>
    [GalleryScene("screens/forgotten/much")]
    public static void OpenMuch()
    {
        AdvancedPlayer.SignIn(passes: 1);
        LeaveChests([11, 12]);
        SeasonPageScenes.Describe(SocialUtils.player, rating: 412, points: 740, taken: 2, hasPass: true);
        WindowSystem.Show<ForgottenRewardsScreen>();
    }

    public static void LeaveChests(int[] chests)
    {
        var player = SocialUtils.player;
        player.SetInfo(new()
        {
            userId = 1,
            updateMask = (long)ProfileRequestMask.Cargoes,
            name = player.userName,
            exp = player.experience,
            cargoes = [.. chests.Select(chest => CraftManager.MakeCargo(GiftType.Chest, chest, 1))],
        });
    }
}
