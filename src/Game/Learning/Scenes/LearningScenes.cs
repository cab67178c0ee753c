using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Menu;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Learning.Scenes;

/// <summary>The player's own tree at several stages of their progress.</summary>
internal static class LearningScenes
{
    [GalleryScene("screens/lore/young")]
    public static Node ShowYoung(Pictures pictures) => Show(pictures, learned: 0, runes: 25);

    [GalleryScene("screens/lore/half-grown")]
    public static Node ShowHalfGrown(Pictures pictures) => Show(pictures, learned: 11, runes: 85);

    /// <summary>The first tier is complete, but its reward can't be taken without the server.</summary>
    [GalleryScene("screens/lore/reward")]
    public static Node ShowReward(Pictures pictures)
    {
        AdvancedPlayer.SignIn(learned: 8, runes: 15).passiveSkills.data.awardsAcquired = [];
        var away = new MenuScenes.ForcedOfflineMode();
        var land = Show(pictures);
        land.Add(away);
        return land;
    }

    [GalleryScene("screens/lore/poor")]
    public static Node ShowPoor(Pictures pictures) => Show(pictures, learned: 13, runes: 0);

    /// <summary>The fourth tier of the tree, with some of its skills learned.</summary>
    [GalleryScene("screens/lore/late")]
    public static Node ShowLate(Pictures pictures) => Show(pictures, learned: 30, runes: 285);

    /// <summary>The last tier of the tree, with some of its skills learned.</summary>
    [GalleryScene("screens/lore/last")]
    public static Node ShowLast(Pictures pictures) => Show(pictures, learned: 88, runes: 285);

    [GalleryScene("screens/lore/complete")]
    public static Node ShowComplete(Pictures pictures) => Show(pictures, learned: 99, runes: 85);

    [GalleryScene("screens/lore/all-skills")]
    public static Node ShowAll(Pictures pictures)
    {
        var land = Show(pictures, learned: 5, runes: 85);
        WindowSystem.Show<PassiveSkillTreeFullStatsScreen>(screen => screen.OnParametersPass(SocialUtils.player));
        return land;
    }

    [GalleryScene("screens/lore/silent")]
    public static Node HearNothing(Pictures pictures)
    {
        AccountScenes.SignIn();
        ServerTables.instance.passiveSkills.data = new();
        return Show(pictures);
    }

    private static Node Show(Pictures pictures, int learned, int runes)
    {
        AdvancedPlayer.SignIn(learned: learned, runes: runes);
        return Show(pictures);
    }

    private static Node Show(Pictures pictures)
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        WindowSystem.Find<MainScreen>()!.menu.Select(HomeScreen.Lore);
        return new SceneBackground();
    }
}
