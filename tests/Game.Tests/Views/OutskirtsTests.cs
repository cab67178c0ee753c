using Gameplay.Tests;
using KX;

namespace Game.Tests.Views;

public class OutskirtsTests
{
    [Fact]
    public void SeaContinuesBeyondPaintedLand()
    {
        var match = new PlayedMatch("battle/players");
        match.driver.stage.Resize(match.driver.pixels, 1.6f);
        match.driver.Run(0.1f);
        using var screen = match.driver.Draw(match.gameplay.pictures);
        var edge = screen.GetPixel(2, screen.Height / 2);
        Assert.True(edge.Blue > 80 && edge.Blue > edge.Red, $"{edge}");
    }

    /// <summary>A plain colour would have the same brightness along the whole edge.</summary>
    [Fact]
    public void WoodsGoOnBeyondThePaintedLand()
    {
        var match = new PlayedMatch("battle/intro/harvest-moon");
        match.driver.Resize(960, 540, 1.6f);
        match.driver.Run(3); // the panels have grown, and the view has made room for them
        Assert.True(match.gameplay.camera.view.xMin < match.gameplay.camera.ground.land.xMin - 100);
        using var screen = match.driver.Draw(match.gameplay.pictures);
        var edge = Enumerable.Range(280, 180).Select(y => (int)screen.GetPixel(4, y).Green).ToArray();
        Assert.True(edge.Max() - edge.Min() > 60, $"{edge.Min()} to {edge.Max()}");
    }

    /// <summary>A view that already shows a little more than the land moves further, as when it makes room for panels.</summary>
    [Fact]
    public void LandIsDrawnAtOnceWhenViewCrossesAnotherEdge()
    {
        var match = new PlayedMatch("battle/players");
        var (camera, land) = (match.gameplay.camera, match.gameplay.camera.ground.land);
        var size = match.driver.pixels;
        var view = new Rect(land.xMin - 50, land.yMax - size.y - 50, size.x, size.y);
        camera.Show(view, size);
        camera.Show(view with { y = view.y + 150 }, size);
        using var screen = match.driver.Draw(match.gameplay.pictures);
        var edge = screen.GetPixel(screen.Width - 100, 2);
        Assert.True(edge.Red + edge.Green + edge.Blue > 100, $"{edge}");
    }

    [Fact]
    public void AimingDarkensAreaBeyondTheLandToo()
    {
        var match = new PlayedMatch("battle/aim");
        match.driver.Resize(2560, 720, 1);
        match.driver.Run(0.5f);
        var dark = FindBrightness();
        match.gameplay.playerInput!.skills.DeselectCard();
        match.driver.Run(0.5f);
        Assert.InRange(dark / FindBrightness(), 0.1, 0.9);

        // at the left edge of the screen
        double FindBrightness()
        {
            using var screen = match.driver.Draw(match.gameplay.pictures);
            return Enumerable.Range(100, 400).Average(y => screen.GetPixel(2, y).Green);
        }
    }

    /// <summary>The shore of a sea that rises later would be a white line in the middle of the water.</summary>
    [Fact]
    public void ShoreOfRisingSeaIsHiddenUntilItRises()
    {
        var match = PlayedMatch.On("maps/north/shrinking-isle");
        match.driver.Resize(960, 960, 1);
        match.driver.Run(0.5f);
        using var screen = match.driver.Draw(match.gameplay.pictures);
        var (view, height) = (match.gameplay.camera.view, match.battle.battleRoyal!.GetFrame(match.me).height);
        var (x, y) = ((int)((700 - view.xMin) / view.width * screen.Width), (int)((view.yMax - height / 2) / view.height * screen.Height));
        Assert.All(Enumerable.Range(y - 20, 40), row => Assert.InRange(screen.GetPixel(x, row).Blue, 1, 200));
    }
}
