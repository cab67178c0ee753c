/*
 * Sets up an event in which the first victory of each hero earns more points, and shows it in
 * three views. All of them go through Open, which signs a player in, takes the sample data of
 * EventScenes, changes its rules and opens the event window. Choose puts the hero choice over that
 * window, and ExplainPrize starts from Choose.
 */
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Events.Battles;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Heroes;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Profiles;

namespace VL2.Events.Scenes;

/// <summary>The choice of a hero for an event in which two heroes have already won.</summary>
internal static class EventHeroScenes
{
    /// <summary>An event in which the first victory of each hero earns additional points.</summary>
    [GalleryScene("screens/event/winners")]
    public static Node ShowWinners(Pictures pictures)
    {
        var background = Open(pictures);
        EventScenes.Turn<EventBattlePage>();
        return background;
    }

    [GalleryScene("screens/event/leader")]
    public static Node Choose(Pictures pictures)
    {
        var background = Open(pictures);
        WindowSystem.Show<ChallengeChooseHeroScreen>(screen => screen.OnParametersPass(EventScenes.Number));
        return background;
    }

    /// <summary>A press on a hero who can be won in the event.</summary>
    [GalleryScene("screens/event/leader/prize")]
    public static Node ExplainPrize(Pictures pictures)
    {
        const int Burrower = 7;
        var background = Choose(pictures);
        SocialUtils.player.heroEvent.SetInfo(new() { tillSec = 200_000, heroes = [new() { heroId = Burrower, value = 220 }] });
        // The search needs the hero choice that Choose has just opened, with a portrait of hero 7
        // in it.
        var portrait = WindowSystem.Current!.FindInChildren<HeroPortraitComponent>(portrait => portrait.hero.clientId == Burrower)!;
        NextHero.Explain(portrait.hero, portrait);
        return background;
    }

    private static SceneBackground Open(Pictures pictures)
    {
        var player = AdvancedPlayer.SignIn();
        EventScenes.Describe(player, reached: 60, taken: 2);
        // Describe has to run first, because it creates the progress entry at index 0 that
        // receives the winners here.
        player.challenges.items[0].winners = [1, 4];
        var rules = CurrentEvent.Find(EventScenes.Number)!.rules;
        (rules.name, rules.picture, rules.color) = ("Masks", "event/masks", "#6a3c86");
        rules.pass = null;
        rules.goods = null;
        rules.tokensForVictory = 0;
        (rules.pointsForVictory, rules.pointsForNewWinner) = (6, 12);
        // The battle repeats the 6 and 12 points of the event, so change both pairs together to
        // keep them equal.
        rules.battle = new() { like = (int)BattleType.FFA1x1, rules = [120], pointsForVictory = 6, pointsForNewWinner = 12 };
        player.SetEvents([rules]);
        return EventScenes.Open(pictures, EventScenes.Number);
    }
}
