using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Input;
using Stage.Testing;
using Stage.Windows.Components;
using VL2.Events.Landscapes;

namespace Game.Tests.Events;

public class EventLandscapeTests
{
    /// <summary>A window without movement isn't redrawn, so the land must stop moving while the player is away.</summary>
    [Fact]
    public void EventLandscapesMoveUntilPlayerIsIdle()
    {
        var pictures = GameContent.Load();
        foreach (var picture in pictures.FindAll().Where(id => id.name!.StartsWith("event/", StringComparison.Ordinal)))
        {
            var look = Visit(pictures, picture);
            var calm = look(0.5f);
            Assert.False(calm == look(2), $"Nothing moves at {picture}");
            var after = look(LastInputDevice.IdleTimeout);
            Assert.True(after == look(2), $"{picture} doesn't rest");
        }
    }

    [Fact]
    public void SnowKeepsFallingBetweenGusts()
    {
        var look = Visit(GameContent.Load(), "event/winter-feast");
        var afterGust = look(8);
        Assert.NotEqual(afterGust, look(1));
    }

    /// <summary>Two panels, one on the left and one below, as on most pages.</summary>
    [Theory]
    [InlineData(400, 400)]
    [InlineData(200, 200)]
    public void UncoveredWindowAreaIsAsLargeAsPanelsAllow(float belowFrom, float height)
    {
        List<Rect> panels = [new(0, 0, 500, 720), new(0, belowFrom, 1280, 720)];
        var bounds = UncoveredWindowArea.Find(new(0, 0, 1280, 720), panels, shape: new(100, 100), most: new(600, 600));
        Assert.DoesNotContain(panels, bounds.Overlaps);
        Assert.Equal(height, bounds.height, 1);
    }

    /// <returns>Returns a function that describes the place after some more seconds.</returns>
    private static Func<float, string> Visit(Pictures pictures, PictureId picture)
    {
        var driver = new Driver(320, 180);
        var land = driver.stage.root.Add(new EventLand { picture = picture, size = driver.stage.root.size });
        land.KeepClearOf(new Group());
        return seconds =>
        {
            driver.Run(seconds);
            using var seen = driver.Draw(pictures);
            return Convert.ToHexString(System.Security.Cryptography.SHA256.HashData(seen.Bytes));
        };
    }
}
