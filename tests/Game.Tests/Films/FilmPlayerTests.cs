using Game.Tests.Online;
using Stage.Input;
using Stage.Windows;
using VL2.Campaign;
using VL2.Database;
using VL2.Films;
using VL2.Managers;
using VL2.Matches;

namespace Game.Tests.Films;

public sealed class FilmPlayerTests : NewcomerTest
{
    private static CampaignMapInfo campaign => CampaignManager.GetCampaignMapInfoGroups().First();

    private readonly int index;

    public FilmPlayerTests()
    {
        index = Array.FindIndex(campaign.maps, map => map.mapInfo!.movieOnStart != null);
        new CampaignFilms(pictures, campaign).SkipAll();
        map.movieOnEnd = new() { id = 1, movie = map.movieOnStart!.movie };
    }

    private MapHeader map => campaign.maps[index].mapInfo!;

    public override void Dispose()
    {
        map.movieOnEnd = null;
        base.Dispose();
    }

    [Fact]
    public void AMapShowsItsFilmsBeforeTheFirstBattleAndAfterTheFirstVictory()
    {
        Begin();
        SeeFilm();
        WinAndSeeFilm();
        WindowSystem.Find<GameplayScreen>()!.QuitToMenu();
        driver.Run(2);
        Begin();
        Assert.False(WindowSystem.IsOpen<FullscreenVideoScreen>());
    }

    [Fact]
    public void MapFilmsAreAlsoShownOutsideOfCampaign()
    {
        WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(pictures, map));
        driver.Settle();
        driver.Click("Play");
        driver.Run(1);
        SeeFilm();
        driver.WaitUntil(WindowSystem.IsOpen<GameplayScreen>);
        driver.Run(4);
        WinAndSeeFilm();
    }

    /// <summary>A film can be added to a map long after a player has won there.</summary>
    [Fact]
    public void WonMapsOfferTheirFilms()
    {
        Assert.False(CampaignFilms.IsOpen(campaign, map.movieOnStart!));
        player.binData.campaign.SetData(new() { items = [new() { stars = 1, mapIds = [map.mapId] }] });
        Assert.True(CampaignFilms.IsOpen(campaign, map.movieOnStart!));
        Assert.True(CampaignFilms.IsOpen(campaign, map.movieOnEnd!));
    }

    private void Begin()
    {
        CampaignManager.StartMap(pictures, campaign, index, AIComplexity.Easy);
        driver.Run(1);
    }

    private void WinAndSeeFilm()
    {
        WindowSystem.Find<GameplayScreen>()!.gameplay.battle.players.players[1].Surrender();
        server.ahead += TimeSpan.FromMinutes(3);
        driver.Run(3); // the giant is still falling; the key skips that
        driver.Key(Key.Space);
        driver.Run(1);
        SeeFilm();
        Assert.IsType<CompletedMatchScreen>(WindowSystem.Current);
    }

    private void SeeFilm()
    {
        Assert.IsType<FullscreenVideoScreen>(WindowSystem.Current);
        driver.ClickAt(new(300, 300)); // shows the button for skipping
        driver.Key(Key.Space);
        driver.Run(4);
    }
}
