/*
 * Leads a newcomer through the first battle, the film and the campaign, and checks which map comes
 * next and when the first battle is still due. Progress comes from victories on the server or is
 * written straight into the player's data; then the driver runs for some seconds so that screens
 * can change before a test looks at them. The tests share one FirstStartInfo record in the
 * database, and some of them alter it, so it has to be put back after each test.
 */
using Game.Tests.Campaign;
using Game.Tests.Online;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using VL2.Campaign;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Films;
using VL2.Gameplay;
using VL2.Links;
using VL2.Managers;
using VL2.Matches;
using VL2.Menu;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.Starter;
using VL2.Tutorials;

namespace Game.Tests.Starter;

public sealed class FirstBattleTests : NewcomerTest
{
    /// <summary>What <see cref="Dispose"/> restores in the <see cref="record"/>.</summary>
    private readonly (int[] lessons, int opening) usual;

    public FirstBattleTests()
    {
        FirstStartManager.instance.Initialize(null);
        FinishedMatches.instance.mapVictories = new(player.binDataRaw);
        CampaignWinner.Become(server, driver);
        // Read here, before a test body can alter the record.
        usual = (record.tutorialMapIds, record.firstCampaignMissionId);
    }

    /// <summary>
    /// The two remembered values go back into the record, while playIntroMovie is simply set to
    /// false, which the tests without an intro film need.
    /// </summary>
    public override void Dispose()
    {
        (record.tutorialMapIds, record.firstCampaignMissionId, record.playIntroMovie) = (usual.lessons, usual.opening, false);
        base.Dispose();
    }

    /// <summary>
    /// Looked up at each use. Tests assign to its properties and expect the game to see the change,
    /// so the lookup has to return the same object each time.
    /// </summary>
    private static FirstStartInfo record => DatabaseManager.GetFilteredFirst<FirstStartInfo>()!;

    /// <summary>
    /// Needs an open GameplayScreen, so use it only after the driver has run long enough for the
    /// battle to appear.
    /// </summary>
    private static Battle battle => WindowSystem.Find<GameplayScreen>()!.gameplay.battle;

    [Fact]
    public void TheFirstStartLeadsIntoALessonAndFromThereToTheCampaign()
    {
        Begin();
        Assert.Contains(Localization.Get("Lesson|Send"), driver.Dump());
        Assert.False(WindowSystem.IsOpen<FullscreenVideoScreen>(), "The film waits for the land");
        CampaignWinner.Win(server, driver);
        driver.Run(8);
        Assert.False(FirstBattle.isDue);
        driver.Click(Localization.Get("Campaign|GoOn"));
        driver.Run(2);
        Assert.IsType<FullscreenVideoScreen>(WindowSystem.Current);
        SkipFilm();
        driver.Run(2);
        Assert.IsType<CampaignScreen>(WindowSystem.Current);
        // This is the first map of the campaign again, started directly and not through "Play", to
        // show that a victory also keeps the tutorials away there.
        var (campaign, index) = FirstStartManager.FindFirstMap()!.Value;
        CampaignManager.StartMap(pictures, campaign, index, AIComplexity.Easy);
        driver.Run(3);
        Assert.False(battle.tutorials.isRunning, "Whoever has won here knows how to play");
    }

    [Fact]
    public void IntroFilmPlaysBeforeFirstBattleIfEnabled()
    {
        record.playIntroMovie = true;
        FirstBattle.Begin(pictures, () => WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures)));
        driver.Run(4);
        Assert.False(WindowSystem.IsOpen<GameplayScreen>());
        SkipFilm();
        driver.Run(4);
        // Quitting now leads to the campaign without a film. When the intro film is off, the film
        // comes at this point instead, as the test of restarts shows.
        WindowSystem.Find<GameplayScreen>()!.QuitToMenu();
        driver.Run(2);
        Assert.IsType<CampaignScreen>(WindowSystem.Current); // the player has seen the film
    }

    /// <summary>
    /// A player who closes the program in the middle has learned too little, even if it counts as a defeat. But nobody is forced to fight.
    /// </summary>
    [Fact]
    public void TheFirstBattleRestartsUntilThePlayerReachesTheMenu()
    {
        Begin();
        // Five minutes pass on the server while the battle is abandoned. The later Refresh loads
        // the profile as the server then has it, and the first battle must still be due.
        server.ahead += TimeSpan.FromMinutes(5);
        driver.Run(2);
        WindowSystem.HideAll(atOnce: true); // as at the end of the program
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(2);
        Assert.True(FirstBattle.isDue);
        Begin();
        WindowSystem.Find<GameplayScreen>()!.QuitToMenu();
        driver.Run(2);
        SkipFilm(); // the film at the start of the land
        driver.Run(2);
        Assert.IsType<CampaignScreen>(WindowSystem.Current);
        // Quitting to the campaign isn't enough. The battle stays due until Escape has brought the
        // player to MainScreen.
        Assert.True(FirstBattle.isDue);
        driver.Key(Key.Escape);
        driver.Run(2);
        Assert.IsType<MainScreen>(WindowSystem.Current);
        Assert.False(FirstBattle.isDue);
    }

    /// <summary>
    /// On the player's own server "Play" continues the campaign until the whole land is won. On other servers it doesn't do so for players who have
    /// already learned to play.
    /// </summary>
    [Fact]
    public void TrainedPlayersContinueCampaignOnlyOnHomeServer()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Run(2);
        Assert.Contains(Localization.Get("Map|GooseGreen"), driver.Dump());
        Assert.Equal(0, FirstStartManager.FindLesson()!.index);
        Onboarding.Remember();
        Assert.NotNull(FirstStartManager.FindLesson());
        // An address, whichever it is, stands for somebody else's server, and null for the
        // player's own. That alone takes the lesson away from a player whom Onboarding remembers.
        ChosenServer.address = new(InProcessServer.Address);
        Assert.Equal((false, null), (FirstBattle.isDue, FirstStartManager.FindLesson()));
        ChosenServer.address = null;
        CampaignManager.lastComplexity = AIComplexity.Hard; // without effect on lessons
        driver.Click(WindowSystem.Current!.Get<MpRatingBattleButtonComponent>()!);
        driver.Run(4);
        Assert.Equal(FirstStartManager.GetFirstMapId(), battle.mapHeader.mapId);
        Assert.True(battle.tutorials.isRunning);
    }

    [Fact]
    public void UntrainedPlayerIsWarnedOnceBeforeOnlineMatch()
    {
        var menu = WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures))!;
        driver.Run(2);
        // The first attempt only brings up the warning, and "Later" must return to the same menu
        // object, which MeetOthers keeps using. The second attempt goes through to a battle
        // without asking again.
        MeetOthers();
        driver.Click("Later");
        driver.Run(1);
        Assert.Same(menu, WindowSystem.Current);
        MeetOthers();
        driver.WaitUntil(() => WindowSystem.IsOpen<GameplayScreen>());

        void MeetOthers()
        {
            menu.Get<MpRatingButtonsComponent>()!.SetMode(new(clientId: 1));
            driver.Run(1);
        }
    }

    [Fact]
    public void PlayLeadsToTheNextMapUntilTheFirstLandIsWon()
    {
        var land = FirstStartManager.FindFirstMap()!.Value.campaign;
        // Hidden maps are left out, so the last assertion also shows that they aren't needed to
        // win the land.
        int[] maps = [.. land.maps.Where(map => !map.isHidden).Select(map => map.mapInfo!.mapId)];
        // With maps 1, 2 and 3, this records victories on 1 and 2, so 3 is next. Once all three
        // are recorded, no lesson is left and the result is null.
        Win(maps[..^1]);
        Assert.Equal(maps[^1], FirstStartManager.FindLesson()!.map.mapId);
        Win(maps);
        Assert.Null(FirstStartManager.FindLesson());

        static void Win(int[] maps) => SocialUtils.player.binData.campaign.SetData(new() { items = [new() { stars = 1, mapIds = maps }] });
    }

    /// <summary>After three victories two maps are open: 104 and 105.</summary>
    [Theory]
    [InlineData(0, 0, 104)]
    [InlineData(0, 105, 105)]
    [InlineData(105, 104, 105)]
    public void NextMapIsLessonThenFirstCampaignMission(int lesson, int opening, int next)
    {
        (record.tutorialMapIds, record.firstCampaignMissionId) = ([lesson], opening);
        // No map has the id 0. With 0 for both settings the first open map, 104, is next; an
        // opening of 105 goes before it; and a lesson of 105 goes before an opening of 104.
        player.binData.campaign.SetData(new() { items = [new() { stars = 1, mapIds = [101, 102, 103] }] });
        Assert.Equal(next, FirstStartManager.FindLesson()!.map.mapId);
    }

    [Fact]
    public void PlayStartsTheNextMapAtTheDifficultyThatThePlayerChoseLast()
    {
        var land = FirstStartManager.FindFirstMap()!.Value.campaign;
        int[] lessons = [.. land.maps.Where(map => map.mapInfo!.tutorial).Select(map => map.mapInfo!.mapId)];
        // The stars are given on the server, so the game knows of them only after Refresh. Until
        // then "Play" would still lead to a lesson, where the chosen difficulty has no effect.
        server.Change(player.serverUserId, person => Array.ForEach(lessons, map => person.campaign.stars[map] = 1));
        player.Refresh(ProfileRequestMask.Full);
        CampaignManager.lastComplexity = AIComplexity.Hard;
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Run(2);
        driver.Click(WindowSystem.Current!.Get<MpRatingBattleButtonComponent>()!);
        driver.WaitUntil(() => WindowSystem.IsOpen<GameplayScreen>());
        Assert.Equal(AIComplexity.Hard, battle.setup.matchingParameters.aiComplexity);
    }

    [Fact]
    public void InviteLinkSkipsFirstBattle()
    {
        Assert.True(FirstBattle.isDue);
        // Receiving the link is enough: isDue changes without a frame being run.
        DeepLinkManager.OnDeepLink("velmora://invite/7?on=castle:4670");
        Assert.False(FirstBattle.isDue);
        DeepLinkManager.OnDeepLink("");
    }

    /// <summary>
    /// Returns once the battle has started. It can't be used with playIntroMovie on, since the film
    /// would still be running after these four seconds and there would be no GameplayScreen.
    /// </summary>
    private void Begin()
    {
        FirstBattle.Begin(pictures, () => WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures)));
        driver.Run(4);
        Assert.Equal(Battle.Status.Started, battle.status);
    }

    /// <summary>Skips a film with two presses: the first only shows the button for skipping.</summary>
    private void SkipFilm()
    {
        driver.Key(Key.Space);
        // Shows that the first press hasn't ended the film. Otherwise the second would go to
        // whatever screen follows.
        Assert.IsType<FullscreenVideoScreen>(WindowSystem.Current);
        driver.Key(Key.Space);
    }
}
