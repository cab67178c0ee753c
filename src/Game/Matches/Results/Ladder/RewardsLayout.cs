using KX;
using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Matches;

/// <summary>
/// Arranges the rewards of a match in rows. The player's place in a contest goes to the right of all rows if that takes less height.
/// </summary>
internal sealed class RewardsLayout(float gap) : ILayout
{
    private const float LadderWidth = 352;

    private readonly FlowLayout rows = new(gap);

    public Vector2 Measure(List<PlacedNode> parts, Vector2 available) => FindBeside(parts, available) ?? rows.Measure(parts, available);

    public void Arrange(List<PlacedNode> parts, Rect bounds)
    {
        if (FindBeside(parts, bounds.size) == null)
        {
            rows.Arrange(parts, bounds);
            return;
        }
        var (ladder, others) = Divide(parts);
        ArrangeInMiddle(others, bounds with { width = bounds.width - LadderWidth - gap });
        ArrangeInMiddle(ladder, bounds with { x = bounds.xMax - LadderWidth, width = LadderWidth });
    }

    private static (List<PlacedNode> ladder, List<PlacedNode> others) Divide(List<PlacedNode> parts)
        => (parts.FindAll(part => part is LeaderboardGainComponent), parts.FindAll(part => part is not LeaderboardGainComponent));

    /// <returns>The size with the player's place in a contest to the right of the rewards; null if everything goes into the rows.</returns>
    private Vector2? FindBeside(List<PlacedNode> parts, Vector2 available)
    {
        var (ladder, others) = Divide(parts);
        var width = available.x - LadderWidth - gap;
        if (ladder.Count == 0 || others.Count == 0 || float.IsPositiveInfinity(width)) return null;
        var size = rows.Measure(others, new(width, available.y));
        var height = MathF.Max(size.y, rows.Measure(ladder, new(LadderWidth, available.y)).y);
        return size.x > width || height >= rows.Measure(parts, available).y ? null : new(MathF.Ceiling(size.x) + gap + LadderWidth, height);
    }

    private void ArrangeInMiddle(List<PlacedNode> parts, Rect bounds)
    {
        var left = bounds.height - rows.Measure(parts, bounds.size).y;
        rows.Arrange(parts, bounds with { y = bounds.y + left / 2 });
    }
}
