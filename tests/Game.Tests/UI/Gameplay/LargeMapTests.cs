using Game.Tests.Gameplay;
using KX;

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
}
