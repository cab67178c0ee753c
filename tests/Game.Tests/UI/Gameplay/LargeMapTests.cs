using Game.Tests.Gameplay;
using KX;
using VL2.Gameplay;
using VL2.UI.Gameplay.Gameplay;

namespace Game.Tests.UI.Gameplay;

public class LargeMapTests
{
    [Fact]
    public void TheViewGlidesToTheScreenThatIsPlayedOn()
    {
        var match = new PlayedMatch();
        var camera = match.gameplay.camera;
        var start = camera.center;
        match.battle.multiscreen.SetOffset(new(-300, 40));
        match.driver.Run(0.1f);
        Assert.InRange(camera.center.x - start.x, 100, 250);
        match.driver.Run(2);
        Assert.True((camera.center - start - new Vector2(300, -40)).magnitude < 0.1f);
    }

    [Fact]
    public void WhereAllHaveTheirOwnScreenThePlayerBeginsThere()
    {
        var first = new PlayedMatch().gameplay;
        var setup = MatchMaker.Repeat(first.battle.setup);
        setup.map.environment.battleRoyal.startPositions = [new() { rect = new(-500, 0, 1200, 1000) }];
        Assert.Equal(new(-500, 0), new GameplayComponent(first.pictures, setup).camera.shift);
    }
}
