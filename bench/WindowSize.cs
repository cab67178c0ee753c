using Desktop;
using SkiaSharp;
using Stage.Windows;

namespace Bench;

/// <summary>The size of the window in which the real program is measured, in pixels.</summary>
internal static class WindowSize
{
    public const string Usual = "1280x720";

    /// <summary>Makes the game start with a window of this size, such as "1920x1080".</summary>
    public static void Choose(string size)
    {
        var sides = size.Split('x').Select(int.Parse).ToArray();
        new WindowPlace(SKRectI.Create(sides[0], sides[1]), titleHeight: 0, isMaximised: false).Remember();
    }

    /// <summary>Prints the real size of the window, since a small display can limit it.</summary>
    public static void Tell(GameLoop game)
    {
        var size = WindowSystem.screen.size * game.pixelScale;
        Console.WriteLine($"Size of the window: {size.x:0}x{size.y:0}");
    }

    public static bool IsOne(string text) => text.Split('x') is [var width, var height] && int.TryParse(width, out _) && int.TryParse(height, out _);
}
