using Game.Tests.Online;
using Server.People;
using Stage.Windows;
using VL2;
using VL2.Campaign;
using VL2.Database;
using VL2.Heroes;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Heroes;

public sealed class HeroesGridTests : NewcomerTest
{
    /// <summary>The leader everywhere else stays the same.</summary>
    [Fact]
    public void AnEventWithFewHeroesDoesntChangeTheSelectedHeroElsewhere()
    {
        var leader = HeroesManager.instance.leader;
        HeroInfo allowed = HeroesManager.GetItems().First(hero => HeroesManager.HasJoined(hero) && hero != leader);
        var grid = new HeroesGridComponent(pictures, portraitSize: 60, hasWords: true);
        grid.SetInfo(offered: null, available: [allowed]);
        Assert.Equal((allowed, leader), (grid.leader, HeroesManager.instance.leader));
        grid.SetInfo(offered: null, available: null);
        Assert.Equal(leader, grid.leader);
    }

    [Fact]
    public void LockedHeroesAreHiddenFromNewPlayers()
    {
        Assert.All(FindShown(), hero => Assert.True(HeroesManager.HasJoined(hero)));
        OpenFromStart();
        Assert.Contains(FindShown(), hero => !HeroesManager.HasJoined(hero));

        HeroInfo[] FindShown()
        {
            var grid = new HeroesGridComponent(pictures, portraitSize: 60, hasWords: true);
            grid.SetInfo(offered: null, available: null);
            return [.. grid.FindAllInChildren<HeroPortraitComponent>().Where(portrait => portrait.active).Select(portrait => portrait.hero)];
        }
    }

    /// <summary>New players have two heroes, but the second one is introduced only when another joins at level 2.</summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 2)]
    public void AMapsPageShowsOnlyHeroesWhoHaveBeenIntroduced(int level, int count)
    {
        Reach(level);
        OpenMapPage();
        var shown = WindowSystem.Current!.FindAllInChildren<HeroPortraitComponent>().Where(portrait => portrait.active).ToArray();
        Assert.Equal(count, shown.Length);
        Assert.Contains(shown, portrait => portrait.isChosen && portrait.hero == HeroesManager.instance.leader);
    }

    /// <summary>Changes on a hero's page must also show in the list of heroes below it.</summary>
    [Fact]
    public void TheListOfHeroesShowsChangesFromAHerosPage()
    {
        Reach(level: 2);
        OpenMapPage();
        var other = HeroesManager.GetItems().First(hero => HeroesManager.HasJoined(hero) && hero != HeroesManager.instance.leader);
        HeroesManager.instance.chosen = other;
        driver.Settle();
        Assert.Equal(other, WindowSystem.Current!.FindInChildren<HeroPortraitComponent>(portrait => portrait.isChosen)!.hero);
    }

    [Fact]
    public void APressOnAHeroOfAnEventTellsHowManyPointsAreMissing()
    {
        const int Judge = 8;
        var stage = Array.Find(server.economy.events, rules => rules.name == "OpenStage")!;
        stage.weeks = [.. Enumerable.Range(1, EventOccurrence.WeeksOfYear)];
        OpenPart(FeatureId.Events);
        Reach(level: 2);
        OpenMapPage();
        var portrait = WindowSystem.Current!.FindInChildren<HeroPortraitComponent>(portrait => portrait.active && portrait.hero.clientId == Judge)!;
        driver.ClickAt(portrait.placeOnStage.center);
        driver.Settle();
        Assert.Contains($"Points to go: {player.heroEvent.CountPointsTo(Judge)!.Value}", driver.Dump());
    }

    private void Reach(int level)
    {
        server.Change(player.serverUserId, person => person.experience = level == 1 ? 0 : ExperienceLevels.experiences[level - 1]);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
    }

    private void OpenMapPage()
    {
        var campaign = CampaignManager.GetCampaignMapInfoGroups().First();
        WindowSystem.Show<CampaignMapInfoScreen>(screen => screen.OnParametersPass(pictures, campaign, 0));
        driver.Settle();
    }
}
