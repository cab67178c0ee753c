using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Events.Scenes;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Managers;
using VL2.Matches;
using VL2.Profiles;
using VL2.Rewards;
using VL2.Views.Ground;

namespace VL2.Campaign.Scenes;

/// <summary>The end windows of campaign battles.</summary>
[GalleryMoment(6)]
internal static class CampaignResultScenes
{
    [GalleryScene("screens/result/campaign/victory")]
    public static Node Win(Pictures pictures) => Show(pictures, isVictory: true, AIComplexity.Hard, before: AIComplexity.Easy);

    [GalleryScene("screens/result/campaign/helped")]
    public static Node WinWithHelp(Pictures pictures) => Show(pictures, isVictory: true, AIComplexity.Easy, isHelped: true);

    [GalleryScene("screens/result/campaign/defeat")]
    public static Node Lose(Pictures pictures) => Show(pictures, isVictory: false, AIComplexity.Normal);

    /// <summary>A new player has lost twice, but has saved enough for several levels of the hero.</summary>
    [GalleryScene("screens/result/campaign/growth")]
    public static Node LoseWithAHeroWhoCanGrow(Pictures pictures)
    {
        AutomaticDifficulty.Choose(AIComplexity.Normal);
        AutomaticDifficulty.Change(AIComplexity.Easy);
        return Show(pictures, isVictory: false, AIComplexity.Normal, newcomersLevel: 1, savings: 675);
    }

    [GalleryScene("screens/result/campaign/alone")]
    public static Node WinWithoutServer(Pictures pictures) => Show(pictures, isVictory: true, AIComplexity.Easy, isAlone: true);

    /// <summary>A new player, who already knows all rewards, reads what the hero's level has brought.</summary>
    [GalleryScene("screens/result/campaign/level")]
    public static Node WinWithAGrownHero(Pictures pictures)
        => Show(pictures, isVictory: true, AIComplexity.Normal, before: AIComplexity.Easy, newcomersLevel: 4);

    private static MapPicture Show(Pictures pictures, bool isVictory, AIComplexity complexity, AIComplexity before = default, bool isHelped = false,
        bool isAlone = false, int? newcomersLevel = null, int? savings = null)
    {
        if (savings is { } gold) AdvancedPlayer.SignIn(level: 1, heroes: 2, gold, souls: 60);
        else MenuScenes.SignIn(exp: 180, heroes: 2, chests: 1);
        EventScenes.Describe(SocialUtils.player, reached: 142, taken: isVictory ? 4 : 5);
        var battle = new CampaignBattle(CampaignManager.GetCampaignMapInfoGroups().First(), 0, complexity);
        var match = SampleMatchEnd.Describe(battle.map.name["maps/".Length..], winner: isVictory ? 0 : 1);
        var server = SampleMatchEnd.Answer(isVictory, experience: 50);
        server.drop!.ratingProgress = default;
        if (newcomersLevel is { } level)
        {
            SocialUtils.player.features.SetData(0);
            server.drop.before = null; // new players have no progress bars yet
            foreach (var gain in Gain.Of(server.drop.bonus!)) gain.lesson?.Remember();
            foreach (var player in match.players) player.heroLevel = player.isMe ? level : 5;
        }
        WindowSystem.Show<CompletedMatchScreen>(
            screen => screen.OnParametersPass(match, server: isAlone ? null : server, campaign: new(battle, before, isHelped)),
            _ => WindowSystem.Find<CompletedMatchScreen>()!.Hide());
        return new MapPicture(pictures, battle.map);
    }
}
