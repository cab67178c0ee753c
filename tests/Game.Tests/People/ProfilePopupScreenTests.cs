using Game.Tests.Online;
using Server.People;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Heroes;
using VL2.People;

namespace Game.Tests.People;

public sealed class ProfilePopupScreenTests : NewcomerTest
{
    /// <summary>Somebody else, whose hero has fought in two seasons.</summary>
    private readonly long ann;

    public ProfilePopupScreenTests()
    {
        ann = server.Invite();
        server.Change(ann, person =>
        {
            (person.name, person.heroes) = ("Ann", [new() { clientId = 1 }]);
            foreach (var statistic in new[] { person.statistic, person.heroes[0].statistic })
                (statistic.total, statistic.seasons) = (Count(0, 111), [Count(3, 45), Count(4, 66)]);
        });
    }

    [Fact]
    public void WhoeverLooksAtAHeroSeesWhatTheyHaveDoneInAnySeason()
    {
        var screen = Open(ann);
        Assert.Contains("\"Ann\"", driver.Dump());
        driver.Click(screen.FindAllDown<HeroFaceComponent>().First());
        var seasons = screen.FindAllDown<VariantsComponent>().First();
        AssertShows("All seasons", 111);
        seasons.MoveRight();
        AssertShows("Season 4", 66);
        seasons.MoveRight(); // the server tells it only now
        AssertShows("Season 3", 45);
        seasons.right.OnClick(); // there is no other
        AssertShows("Season 3", 45);

        void AssertShows(string season, int games)
        {
            driver.Run(1);
            Assert.Equal(season, seasons.text.text);
            Assert.Contains($"\"{games}\"", driver.Dump());
        }
    }

    [Fact]
    public void WhoeverHasLeftIsMissedAndASilentServerIsAskedAgain()
    {
        server.interrupt = path => path == "v/profile/byId" ? """{"error":{"code":"NOT_AVAILABLE"}}""" : null;
        Open(ann);
        server.interrupt = _ => null;
        driver.Click("Try again");
        driver.Run(1);
        Assert.Contains("\"Ann\"", driver.Dump());
        Open(ann + 1);
        Assert.Contains("Nobody lives here any more", driver.Dump());
    }

    private ProfilePopupScreen Open(long userId)
    {
        ProfilePopupScreen.Open(userId);
        driver.Run(1);
        return WindowSystem.Find<ProfilePopupScreen>()!;
    }

    private static SeasonStatistic Count(int season, int games) => new() { id = season, groups = { [MatchGroup.All] = new() { games = games } } };
}
