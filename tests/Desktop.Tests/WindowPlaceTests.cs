using SkiaSharp;

namespace Desktop.Tests;

/// <summary>Tests that the window is still visible when displays have been added, removed or changed between two starts.</summary>
public sealed class WindowPlaceTests
{
    private const int Title = 30;

    [Theory]
    [InlineData(100, 100, 1280, 720, 100, 100, 1280, 720)] // at its old place
    [InlineData(2000, 200, 1280, 720, 2000, 200, 1280, 720)] // also on the second display
    [InlineData(1700, 900, 1280, 720, 1920, 304, 1280, 720)] // moved completely onto the display that showed most of it
    [InlineData(0, 0, 3840, 2160, 0, Title, 1920, 1050)] // from a larger display
    [InlineData(-3000, 5000, 1000, 600, 0, 480, 1000, 600)] // from a display that has been removed
    public void RestoredWindowIsVisibleOnSomeDisplay(int left, int top, int width, int height, int newLeft, int newTop, int newWidth, int newHeight)
    {
        var place = new WindowPlace(SKRectI.Create(left, top, width, height), Title, isMaximised: true);
        Assert.Equal(place with { area = SKRectI.Create(newLeft, newTop, newWidth, newHeight) },
            place.FitInto([new(0, 0, 1920, 1080), new(1920, 0, 3286, 1024)]));
    }
}
