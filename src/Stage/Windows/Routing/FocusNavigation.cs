using KX;
using Stage.Sounds;
using Stage.Windows.Components;

namespace Stage.Windows.Routing;

/// <summary>Finds what keys and gamepads select next.</summary>
internal static class FocusNavigation
{
    /// <summary>Added to the distance of parts that come last, such as those in other rows when the player presses left or right.</summary>
    private const float Elsewhere = 10_000;

    /// <summary>The part to select when nothing is selected yet, if possible the last used one.</summary>
    public static WindowObject? First(LayoutWindow window)
        => window.lastUsed is { isActiveInTree: true } last ? last
            : FindDefault(window) ?? FindBesideUsed(window) ?? FindNext(window)
            ?? Usable(window).FirstOrDefault(part => part is not ButtonComponent { isEssential: true }) ?? Selectable(window).FirstOrDefault();

    /// <summary>The window's default part, or else its main button; null if it has neither.</summary>
    public static WindowObject? Wanted(LayoutWindow window) => FindDefault(window) ?? FindNext(window);

    /// <summary>
    /// Selects the nearest part in that direction and returns whether there is one. If nothing is selected yet, selects the first part.
    /// </summary>
    public static bool Move(LayoutWindow window, NavigationSide side)
    {
        var next = WindowInput.Selected is { } from ? FindNearest(window, from, side, float.PositiveInfinity) : First(window);
        if (next == null) return false;
        Select(next);
        return true;
    }

    /// <summary>
    /// Selects a neighbour in the same row if up or down leads to no other part. Only works from parts such as sliders, because there left and right
    /// change the value.
    /// </summary>
    /// <returns>Whether another part was selected.</returns>
    public static bool MoveAlongRow(LayoutWindow window, NavigationSide side)
    {
        if (side is not (NavigationSide.Up or NavigationSide.Down) || WindowInput.Selected is not { usesLeftRight: true } from) return false;
        if (Scrolls(from).Any(scroll => HidesMore(scroll, side))) return false;
        var next = FindNearest(window, from, NavigationSide.Right, Elsewhere) ?? FindNearest(window, from, NavigationSide.Left, Elsewhere);
        if (next == null) return false;
        Select(next);
        return true;
    }

    /// <summary>Selects the next part in layout order, or the previous one if the step is -1.</summary>
    public static void MoveOn(LayoutWindow window, int step)
    {
        var all = Selectable(window).ToList();
        if (all.Count == 0) return;
        var index = WindowInput.Selected is { } from ? all.IndexOf(from) : -1;
        Select(index < 0 ? First(window) : all[(index + step + all.Count) % all.Count]);
    }

    /// <summary>The nearest part in that direction; of two equally near ones, the one whose centre is nearer.</summary>
    private static WindowObject? FindNearest(LayoutWindow window, WindowObject from, NavigationSide side, float limit)
        => Selectable(window).Where(part => part != from)
            .Select(part => (part, distance: Distance(from, part, side)))
            .Where(found => found.distance < limit)
            .OrderBy(found => found.distance).ThenBy(found => Vector2.Distance(found.part.placeOnStage.center, from.placeOnStage.center))
            .Select(found => found.part).FirstOrDefault();

    private static WindowObject? FindDefault(LayoutWindow window)
        => window.GetNavigationDefault() is { isActiveInTree: true } wanted and not ButtonComponent { isPaid: true } ? wanted : null;

    /// <summary>The main button, if it is enabled and costs nothing.</summary>
    private static WindowObject? FindNext(LayoutWindow window)
        => Usable(window).FirstOrDefault(part => part is ButtonComponent { kind: ButtonKind.Next });

    private static void Select(WindowObject? part)
    {
        WindowInput.Select(part);
        Sound.Play(Theme.selectSound);
    }

    /// <summary>Finds a replacement for the last used part if that has disappeared, such as the buy button of a sold-out product.</summary>
    private static WindowObject? FindBesideUsed(LayoutWindow window)
        => window.lastUsed is not { } gone ? null
            : gone.WithParents().TakeWhile(part => part != window).Where(part => part.isActiveInTree)
                .Select(around => Usable(around).MinBy(part => Vector2.Distance(part.placeOnStage.center, gone.placeOnStage.center)))
                .FirstOrDefault(nearest => nearest != null);

    private static IEnumerable<WindowObject> Selectable(WindowObject place)
        => place.FindAllInChildren<WindowObject>().Where(part => part is { isSelectable: true, skipsNavigation: false, isActiveInTree: true });

    /// <summary>
    /// Selectable parts without disabled buttons and without parts that cost something, because the selection shouldn't start on these.
    /// </summary>
    private static IEnumerable<WindowObject> Usable(WindowObject place)
        => Selectable(place).Where(part => part is not (ButtonComponent { interactable: false } or ButtonComponent { isPaid: true }));

    /// <summary>
    /// The distance to another part in one direction; infinity if the part can't be reached that way. As long as the scroll view around the first
    /// part can scroll further that way, parts outside it count as farther away.
    /// </summary>
    private static float Distance(WindowObject from, WindowObject to, NavigationSide side)
    {
        var (around, aroundNext) = (Scrolls(from), Scrolls(to));
        var seen = to.WithParents().Where(part => part.clipsParts).Except(from.WithParents())
            .Aggregate(to.placeOnStage, (place, frame) => place.Intersect(frame.placeOnStage));
        if (seen.width <= 0 || seen.height <= 0) return float.PositiveInfinity;
        var isLeaving = around.Except(aroundNext).Any(scroll => HidesMore(scroll, side))
            || (side is NavigationSide.Up or NavigationSide.Down && IsBeside(from, to));
        return Distance(from.placeOnStage, seen, side) + (isLeaving ? Elsewhere : 0);
    }

    /// <summary>
    /// Whether the second part lies in another column than the first, for example in the menu beside a page. Up and down prefer the same column.
    /// </summary>
    private static bool IsBeside(WindowObject from, WindowObject to)
    {
        var column = to.WithParents().TakeWhile(part => !from.WithParents().Contains(part)).LastOrDefault(to).placeOnStage;
        var (place, middle) = (from.placeOnStage, from.placeOnStage.center.y);
        return Gap(place.xMin, place.xMax, column.xMin, column.xMax) > 0 && column.yMin < middle && middle < column.yMax;
    }

    private static ScrollComponent[] Scrolls(WindowObject part) => [.. part.WithParents().OfType<ScrollComponent>()];

    private static bool HidesMore(ScrollComponent scroll, NavigationSide side) => side switch
    {
        NavigationSide.Up => scroll.offset.y > 1,
        NavigationSide.Down => scroll.offset.y + scroll.size.y < scroll.contentSize.y - 1,
        _ => false,
    };

    /// <summary>
    /// The distance from one place to another in one direction; infinity if the other place doesn't lie in that direction. A place that isn't
    /// straight ahead counts as farther away.
    /// </summary>
    private static float Distance(Rect from, Rect to, NavigationSide side)
    {
        var isAcross = side is NavigationSide.Left or NavigationSide.Right;
        var way = isAcross ? to.center.x - from.center.x : to.center.y - from.center.y;
        var ahead = side is NavigationSide.Left or NavigationSide.Up ? -way : way;
        var beside = isAcross ? Gap(from.yMin, from.yMax, to.yMin, to.yMax) : Gap(from.xMin, from.xMax, to.xMin, to.xMax);
        var isFarther = side == NavigationSide.Left ? to.center.x < from.xMin : to.center.x > from.xMax;
        var isThere = isAcross ? ahead > 1 && ahead > 2 * beside && (beside <= 0 || isFarther) : ahead > (from.height + to.height) / 2 - 1;
        if (isAcross && beside > 0) beside += Elsewhere;
        return isThere ? ahead + 2 * beside : float.PositiveInfinity;
    }

    private static float Gap(float fromStart, float fromEnd, float toStart, float toEnd)
        => MathF.Max(0, MathF.Max(toStart - fromEnd, fromStart - toEnd));
}
