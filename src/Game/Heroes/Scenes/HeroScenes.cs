using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;

namespace VL2.Heroes.Scenes;

/// <summary>Pages about a hero, such as the skill tree and the reward road.</summary>
internal static class HeroScenes
{
    /// <summary>A skill tree that extends into the corner where the hero stands.</summary>
    [GalleryScene("screens/hero-tree")]
    public static Node OpenTree(Pictures pictures) => Open<HeroSkillTreeScreen>(pictures, hero: 2);

    [GalleryScene("screens/hero-tree/young")]
    public static Node OpenYoungTree(Pictures pictures) => OpenTree(pictures, level: 2, points: 1);

    [GalleryScene("screens/hero-tree/no-points")]
    public static Node OpenTreeWithoutPoints(Pictures pictures) => OpenTree(pictures, level: 13, points: 0);

    [GalleryScene("screens/hero-tree/complete")]
    public static Node OpenCompleteTree(Pictures pictures) => OpenTree(pictures, level: 30, points: 0);

    [GalleryScene("screens/hero-road")]
    public static Node OpenRoad(Pictures pictures) => Open<HeroTrophyRoadScreen>(pictures);

    [GalleryScene("screens/emotions")]
    public static Node OpenEmotions(Pictures pictures) => Open<EmotionsScreen>(pictures);

    /// <summary>The page after the player has selected an emotion to put into a slot.</summary>
    [GalleryScene("screens/emotions/picked")]
    public static Node OpenPickedEmotion(Pictures pictures)
    {
        var land = Open<EmotionsScreen>(pictures);
        WindowSystem.Find<EmotionsScreen>()!.FindInChildren<EmotionItemComponent>(item => item.emotion!.clientId == 11)!.OnClick();
        return land;
    }

    [GalleryScene("screens/hero-details")]
    public static Node OpenDetails(Pictures pictures)
    {
        AdvancedPlayer.SignIn(level: 30); // at this level, the hero has learned skills that improve the talents
        return Show<CraftScreen>(pictures, hero: 1);
    }

    /// <summary>The page of a hero who wears an artifact for their second card.</summary>
    [GalleryScene("screens/hero-details/worn")]
    public static Node OpenDetailsWithBag(Pictures pictures)
    {
        BagScenes.Fill(level: 30);
        var land = Show<CraftScreen>(pictures, hero: 1);
        WindowSystem.Find<CraftScreen>()!.FindAllInChildren<CardItemComponent>().ElementAt(1).OnSubmit();
        return land;
    }

    /// <summary>A talent, with a text about how it changes later in the battle.</summary>
    [GalleryScene("screens/hero-details/talent")]
    public static Node OpenTalent(Pictures pictures)
    {
        var land = OpenDetails(pictures);
        WindowSystem.Find<CraftScreen>()!.FindAllInChildren<CardItemComponent>().Last().OnClick();
        return land;
    }

    /// <summary>The page of a hero who hasn't joined.</summary>
    [GalleryScene("screens/hero-details/missing")]
    public static Node OpenDetailsOfMissing(Pictures pictures) => Open<CraftScreen>(pictures, hero: 8);

    [GalleryScene("screens/hero-road/pass")]
    public static Node OpenRoadWithPass(Pictures pictures)
    {
        AdvancedPlayer.SignIn(passes: 1);
        return Show<HeroTrophyRoadScreen>(pictures, hero: 1);
    }

    /// <summary>The announcement of a new rank.</summary>
    [GalleryScene("screens/rank-up")]
    public static Node OpenRankUp(Pictures pictures)
    {
        var land = Open<HeroMainScreen>(pictures);
        WindowSystem.Show<HeroRankUpScreen>(screen => screen.OnParametersPass(pictures, SocialUtils.player.GetHeroItem(1)!));
        return land;
    }

    private static Node OpenTree(Pictures pictures, int level, int points)
    {
        AdvancedPlayer.SignIn(level, points: points);
        return Show<HeroSkillTreeScreen>(pictures, hero: 1);
    }

    private static Node Open<T>(Pictures pictures, int hero = 1) where T : HeroScreen, new()
    {
        AdvancedPlayer.SignIn();
        return Show<T>(pictures, hero);
    }

    private static Node Show<T>(Pictures pictures, int hero) where T : HeroScreen, new()
    {
        WindowSystem.Show<T>(screen => screen.OnParametersPass(pictures, hero));
        return new SceneBackground();
    }
}
