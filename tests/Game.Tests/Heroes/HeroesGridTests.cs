using Game.Tests.Online;
using Stage.Windows;
using VL2.Campaign;
using VL2.Database;
using VL2.Heroes;
using VL2.Profiles;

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
    public void HeroesWhoHaveNotJoinedAreOnlyShownToPlayersWhoKnowWhatBringsThem()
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

    /// <summary>Changes on a hero's page must also show in the list of heroes below it.</summary>
    [Fact]
    public void TheListOfHeroesShowsChangesFromAHerosPage()
    {
        var campaign = CampaignManager.GetCampaignMapInfoGroups().First();
        WindowSystem.Show<CampaignMapInfoScreen>(screen => screen.OnParametersPass(pictures, campaign, 0));
        driver.Settle();
        var other = HeroesManager.GetItems().First(hero => HeroesManager.HasJoined(hero) && hero != HeroesManager.instance.leader);
        HeroesManager.instance.chosen = other;
        driver.Settle();
        Assert.Equal(other, WindowSystem.Current!.FindInChildren<HeroPortraitComponent>(portrait => portrait.isChosen)!.hero);
    }
}
