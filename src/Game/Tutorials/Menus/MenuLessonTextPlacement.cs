using KX;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Rewards;

namespace VL2.Tutorials;

/// <summary>
/// Places the text of a lesson where it covers as little content as possible. The player's gold and gems count as especially important.
/// </summary>
internal sealed class MenuLessonTextPlacement : WindowComponent
{
    /// <summary>The number of positions to try in each direction.</summary>
    private const int Places = 20;

    /// <summary>The weight of the component that the text refers to, and of the resource counters, compared to other content.</summary>
    private const float Weight = 20;

    /// <summary>
    /// The additional covered area, in square UI units, that is accepted to place the text one step higher or nearer to the middle.
    /// </summary>
    private const float AreaPerStep = 36;

    /// <summary>The margin around the component that the text should leave free for the hand.</summary>
    private const float Hand = 60;

    private readonly MenuLessonTextComponent sign;

    public MenuLessonTextPlacement(MenuLessonTextComponent sign) => this.sign = Add(sign);

    /// <summary>The component at which a hand points; null if the text is about the whole page.</summary>
    public WindowObject? subject { get; set; }

    /// <summary>Updates the position while the window opens or closes. In between, the text stays in place for reading.</summary>
    protected override void LateUpdate(float elapsed)
    {
        if (sign.active && window!.state != WindowState.Shown) InvalidateLayout();
        base.LateUpdate(elapsed);
    }

    protected override void ArrangeParts()
    {
        if (!sign.active || WindowSystem.Current is not { } page) return;
        var wanted = sign.MeasureScaled(size);
        var hidden = FindAllToSee(page).ToArray();
        var positions = from row in Enumerable.Range(0, Places)
                        from column in Enumerable.Range(0, Places)
                        let corner = (size - wanted) * new Vector2(column, row) / (Places - 1)
                        let fromMiddle = MathF.Abs(column - (Places - 1) / 2f)
                        orderby Hides(new(corner.x, corner.y, wanted.x, wanted.y)) + AreaPerStep * (row + fromMiddle)
                        select corner;
        var best = positions.First();
        sign.ArrangeScaled(new(best.x, best.y, wanted.x, wanted.y));

        float Hides(Rect bounds) => hidden.Sum(part => part.bounds.Intersect(bounds) is var both ? part.weight * both.width * both.height : 0);
    }

    private IEnumerable<(Rect bounds, float weight)> FindAllToSee(LayoutWindow page)
    {
        if (subject != null) yield return (ToOwn(subject).Inset(-Hand), Weight);
        foreach (var part in page.FindAllInChildren<WindowComponent>())
        {
            if (!part.isActiveInTree) continue;
            if (part is ResourceItemComponent) yield return (ToOwn(part), Weight);
            else if (part is TextComponent or ImageComponent or ButtonComponent { isPainted: true }) yield return (ToOwn(part), 1);
        }
    }

    private Rect ToOwn(WindowObject part)
    {
        var bounds = part.placeOnStage;
        var (start, end) = (ToLocal(bounds.position), ToLocal(bounds.position + bounds.size));
        return new(start.x, start.y, end.x - start.x, end.y - start.y);
    }
}
