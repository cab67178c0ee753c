using Gameplay.Tests;

namespace Game.Tests.Views;

public class OutskirtsTests
{
    [Fact]
    public void WhoSeesMoreThanThePaintedLandSeesTheSeaGoOn()
    {
        var match = new PlayedMatch("battle/players");
        match.driver.stage.Resize(match.driver.pixels, 1.6f);
        match.driver.Run(0.1f);
        using var screen = match.driver.Draw(match.gameplay.pictures);
        var edge = screen.GetPixel(2, screen.Height / 2);
        Assert.True(edge.Blue > 80 && edge.Blue > edge.Red, $"{edge}");
    }
}
