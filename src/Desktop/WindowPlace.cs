using KX;
using SkiaSharp;

namespace Desktop;

/// <summary>
/// Where the window stands as long as it doesn't fill the screen, without its frame and in the units of the system. It is remembered on this machine.
/// </summary>
/// <param name="titleHeight">What the system puts above it.</param>
/// <param name="isMaximised">It fills the screen, and comes back to this place.</param>
public readonly record struct WindowPlace(SKRectI area, int titleHeight, bool isMaximised)
{
    private const string Key = "Window.Place";

    /// <summary>The last place. None at the first start.</summary>
    public static WindowPlace? Read()
    {
        var parts = PlayerPrefs.GetString(Key, "").Split(' ');
        var numbers = parts.Select(part => int.TryParse(part, out var number) ? number : 0).ToArray();
        return numbers is [var left, var top, > 0 and var width, > 0 and var height, var title, var isMaximised]
            ? new(SKRectI.Create(left, top, width, height), title, isMaximised != 0) : null;
    }

    public void Remember()
        => PlayerPrefs.SetString(Key, $"{area.Left} {area.Top} {area.Width} {area.Height} {titleHeight} {(isMaximised ? 1 : 0)}");

    /// <summary>Whole, with its title, on the display on which most of it lay. A display may be smaller since then, or gone.</summary>
    /// <param name="displays">The room for windows on each, the main one first.</param>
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
