using KX;
using SkiaSharp;

namespace Desktop;

/// <summary>The position and size of a window that isn't full-screen, in system units and without title bar and borders.</summary>
/// <param name="titleHeight">The height of the system's title bar above the window.</param>
/// <param name="isMaximised">Whether the window is maximised, and returns to this place afterwards.</param>
public readonly record struct WindowPlace(SKRectI area, int titleHeight, bool isMaximised)
{
    private const string Key = "Window.Place";

    /// <summary>The saved place; null if there is none.</summary>
    public static WindowPlace? Read()
    {
        var parts = PlayerPrefs.GetString(Key, "").Split(' ');
        var numbers = parts.Select(part => int.TryParse(part, out var number) ? number : 0).ToArray();
        return numbers is [var left, var top, > 0 and var width, > 0 and var height, var title, var isMaximised]
            ? new(SKRectI.Create(left, top, width, height), title, isMaximised != 0) : null;
    }

    public void Remember()
        => PlayerPrefs.SetString(Key, $"{area.Left} {area.Top} {area.Width} {area.Height} {titleHeight} {(isMaximised ? 1 : 0)}");

    /// <summary>Returns a place where the window and its title bar fit into the display that contains most of the window.</summary>
    /// <param name="displays">The usable area of each display, the primary one first.</param>
    public WindowPlace FitInto(IReadOnlyList<SKRectI> displays)
    {
        if (displays.Count == 0) return this;
        var (old, title) = (area, titleHeight);
        var room = displays.MaxBy(display => SKRectI.Intersect(display, old) is var shared ? (long)shared.Width * shared.Height : 0);
        room.Top += title;
        var (width, height) = (int.Min(old.Width, room.Width), int.Min(old.Height, room.Height));
        return this with
        {
            area = SKRectI.Create(int.Clamp(old.Left, room.Left, room.Right - width), int.Clamp(old.Top, room.Top, room.Bottom - height),
                width, height),
        };
    }
}
