using Game.Tests.Online;
using VL2.Database;
using VL2.Heroes;
using VL2.Profiles;

namespace Game.Tests.Heroes;

public sealed class HeroesGridTests : NewcomerTest
{
    /// <summary>Who leads everywhere else stays the same.</summary>
    [Fact]
    public void WhereFewHeroesAreAllowedOneOfThemLeadsOnlyThere()
    {
        var leader = HeroesManager.instance.leader;
        HeroInfo allowed = HeroesManager.GetItems().First(hero => HeroesManager.HasJoined(hero) && hero != leader);
        var grid = new HeroesGridComponent(pictures, faceSize: 60, hasWords: true);
        grid.SetInfo(offered: null, available: [allowed]);
        Assert.Equal((allowed, leader), (grid.leader, HeroesManager.instance.leader));
        grid.SetInfo(offered: null, available: null);
        Assert.Equal(leader, grid.leader);
    }
}
