/*
 * Searches the open windows for texts without enough room, for way buttons that aren't wholly
 * visible, and for buttons under something else, and yields a sentence for each. Texts are checked
 * in all windows, buttons only in the current one. These checks rely on SeenPart, which cuts a
 * part's place down to what the screen and its clipping holders leave of it. The search is lazy,
 * so the windows have to stay open until the result has been read.
 */
using KX;
using Stage.Windows;
using Stage.Windows.Components;

namespace Gallery.Tests;

/// <summary>Finds what a player would frown at in the windows that are open.</summary>
internal static class LayoutFaults
{
    private const float Tolerance = 2;

    public static IEnumerable<string> Find()
    {
        foreach (var window in WindowSystem.Windows)
            foreach (var text in Shown<TextComponent>(window))
                if (!text.fits) yield return $"no room for \"{text.text}\"";
        if (WindowSystem.Current is not { } current) yield break;
        // Doesn't use Shown, which would drop buttons that are scrolled out of sight, and those
        // have to be reported here.
        foreach (var way in current.FindAllDown<ButtonComponent>().Where(button => button.isWay && button.isActiveInTree && !IsStillToCome(button)))
            if (!IsWhole(way)) yield return $"{way.description} has to be looked for";
        foreach (var button in Shown<ButtonComponent>(current))
            if (FindCover(button) is { } cover) yield return $"{button.description} lies under {cover}";
    }

    private static IEnumerable<T> Shown<T>(LayoutWindow window) where T : WindowObject
        => window.FindAllDown<T>().Where(part => part.isActiveInTree && !IsStillToCome(part) && SeenPart(part) is { width: > 1, height: > 1 });

    /// <summary>Its room is kept until its turn comes.</summary>
    private static bool IsStillToCome(WindowObject? part) => part != null && (part.alpha == 0 || IsStillToCome(part.parent as WindowObject));

    /// <summary>What is seen of it: parts of a scrolled list may lie outside.</summary>
    private static Rect SeenPart(WindowObject part)
    {
        var seen = Common(part.placeOnStage, WindowSystem.screen);
        for (var holder = part.parent as WindowObject; holder != null; holder = holder.parent as WindowObject)
            if (holder.clipsParts) seen = Common(seen, holder.placeOnStage);
        return seen;
    }

    /// <summary>
    /// A button 100 wide passes with 98.5 of it seen, but not with 98.
    /// </summary>
    private static bool IsWhole(ButtonComponent way)
    {
        var (whole, seen) = (way.placeOnStage, SeenPart(way));
        return seen.width > whole.width - Tolerance && seen.height > whole.height - Tolerance;
    }

    /// <summary>What takes a press on the middle of the button or near one of its corners.</summary>
    private static string? FindCover(ButtonComponent button)
    {
        var seen = SeenPart(button);
        // These are fractions of the seen part, so a half hidden button is only probed where it
        // shows.
        foreach (var (x, y) in new[] { (0.5f, 0.5f), (0.1f, 0.1f), (0.9f, 0.1f), (0.1f, 0.9f), (0.9f, 0.9f) })
        {
            var found = WindowInput.FindAt(seen.position + seen.size * new Vector2(x, y));
            var isItsOwn = false;
            // The press may hit something inside the button, so its holders are searched for the
            // button, too.
            for (var part = found; part != null; part = part.parent as WindowObject) isItsOwn |= part == button;
            if (found?.window is { isOverlay: true }) continue; // it is there to cover
            if (!isItsOwn) return found?.description ?? found?.GetType().Name ?? "nothing";
        }
        return null;
    }

    /// <summary>
    /// Without an overlap the size is negative: 0 to 10 and 15 to 20 give a width of -5, which
    /// Shown and IsWhole both reject.
    /// </summary>
    private static Rect Common(Rect one, Rect other)
    {
        var (x, y) = (MathF.Max(one.xMin, other.xMin), MathF.Max(one.yMin, other.yMin));
        return new(x, y, MathF.Min(one.xMax, other.xMax) - x, MathF.Min(one.yMax, other.yMax) - y);
    }
}
