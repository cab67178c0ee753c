using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Views.Ground;

namespace VL2.Matches.Scenes;

/// <summary>The warning about computer players of a much higher level.</summary>
internal static class OpponentLevelScene
{
    [GalleryScene("screens/waiting/stronger")]
    public static Node Warn(Pictures pictures) => Open(pictures, gems: 0);

    /// <summary>The warning when raising the hero's level is no longer free on this day.</summary>
    [GalleryScene("screens/waiting/stronger/again")]
    public static Node WarnAgain(Pictures pictures) => Open(pictures, gems: 2);

    private static MapPicture Open(Pictures pictures, int gems)
    {
        AdvancedPlayer.SignIn();
        WindowSystem.Show<OpponentLevelScreen>(screen => screen.OnParametersPass(1, new()
        {
            opponentMaxLevel = 24, raiseLevel = 24, cost = gems == 0 ? [] : [new() { currency = new(ServerApi.Currency.Gems, gems) }],
        }));
        return new MapPicture(pictures, MapScenes.Find("two-fords"));
    }
}
