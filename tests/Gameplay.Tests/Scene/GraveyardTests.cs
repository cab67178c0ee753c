using Stage.Scene;
using VL2.Gameplay.Scene;

namespace Gameplay.Tests.Scene;

public class GraveyardTests
{
    private readonly PlayedMatch match = PlayedMatch.On("maps/north/grave-hill");

    [Theory]
    [InlineData(0.19f, 0)]
    [InlineData(0.2f, 1)]
    [InlineData(0.59f, 2)]
    [InlineData(1, 5)]
    public void GhostsShowHowFullAGraveyardIs(float progress, int ghosts)
    {
        var view = match.gameplay.Add(new PointView(match.gameplay.pictures, "building/graveyard", match.gameplay.buildingEffects, default));
        view.SetGraveProgress(progress, readyProgress: -1);
        match.driver.Run(1.2f);
        Assert.Equal(ghosts, CountGhosts(view));
    }

    [Fact]
    public void GraveyardThatRaisesNobodyShowsAllGhosts()
    {
        var graveyard = match.battle.gameplay.graveyard!;
        graveyard.graveyardModule.parameters.graveyardLimit = 0;
        graveyard.graveyardModule.OnSoulCame();
        foreach (var point in match.points.Where(point => point.owner.info.isNeutral)) point.SetOwner(match.me); // otherwise it would be in the dark
        match.driver.Run(2);
        Assert.Equal(5, CountGhosts(match.gameplay.points[graveyard.index].visual.view));
    }

    private static int CountGhosts(PointView view)
        => view.FindAllInChildren<Sprite>().Count(sprite => sprite.picture?.id == "effect/ghost" && sprite.alpha == 1);
}
