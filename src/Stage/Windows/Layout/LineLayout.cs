using KX;

namespace Stage.Windows.Layout;

/// <summary>
/// The parts one after the other: a row or a column. Room that is left goes to the parts that grow; without such parts
/// it lies around them. Where room lacks, parts that grow give way first.
/// </summary>
public sealed class LineLayout(bool isColumn, float gap, Align spread = Align.Start) : ILayout
{
    public Vector2 Measure(IReadOnlyList<PlacedNode> parts, Vector2 available)
    {
        if (parts.Count == 0) return Vector2.zero;
        var lengths = Divide(parts, available);
        var across = 0f;
        for (var i = 0; i < parts.Count; i++)
            across = MathF.Max(across, Across(parts[i].Want(Of(lengths[i], Across(available)))));
        var wanted = parts.Sum(part => Along(part.Want(available))) + gap * (parts.Count - 1);
        return Of(MathF.Min(wanted, Along(available)), across);
    }

    public void Arrange(IReadOnlyList<PlacedNode> parts, Rect place)
    {
        if (parts.Count == 0) return;
        var lengths = Divide(parts, place.size);
        var left = MathF.Max(0, Along(place.size) - lengths.Sum() - gap * (parts.Count - 1));
        var at = Along(place.position) + spread switch { Align.Center => left / 2, Align.End => left, _ => 0 };
        for (var i = 0; i < parts.Count; i++)
        {
            var (position, size) = (Of(at, Across(place.position)), Of(lengths[i], Across(place.size)));
            var slot = new Rect(position.x, position.y, size.x, size.y);
            var align = parts[i].box.align;
            if (isColumn) parts[i].Place(slot, align, Align.Stretch);
            else parts[i].Place(slot, Align.Stretch, parts[i].box.vertical ?? align);
            at += lengths[i] + gap;
        }
    }

    /// <summary>The length that each part gets.</summary>
    private float[] Divide(IReadOnlyList<PlacedNode> parts, Vector2 available)
    {
        var wanted = parts.Select(part => Along(part.Want(available))).ToArray();
        var room = Along(available) - gap * (parts.Count - 1);
        if (float.IsPositiveInfinity(room)) return wanted;

        var rigid = parts.Select((part, i) => part.box.grow > 0 ? 0 : wanted[i]).Sum();
        if (parts.Any(part => part.box.grow > 0)) ShareOut(parts, wanted, room - rigid);
        var needed = wanted.Sum();
        if (needed > room && needed > 0)
            for (var i = 0; i < wanted.Length; i++) wanted[i] *= MathF.Max(0, room) / needed;
        return wanted;
    }

    /// <summary>
    /// Divides the room among the parts that grow. A part whose content needs more than its share keeps what it needs, as
    /// long as all find room: texts can wrap into less width, but nothing gets by with less height.
    /// </summary>
    private void ShareOut(IReadOnlyList<PlacedNode> parts, float[] lengths, float room)
    {
        var open = Enumerable.Range(0, parts.Count).Where(i => parts[i].box.grow > 0).ToList();
        var allFit = open.Sum(i => lengths[i]) <= room;
        while (open.Count > 0)
        {
            var shares = open.Sum(i => parts[i].box.grow);
            var each = MathF.Max(0, room) / shares;
            var tooSmall = open.FindAll(i => Least(i) > each * parts[i].box.grow);
            if (tooSmall.Count == 0)
            {
                foreach (var i in open) lengths[i] = MathF.Min(each * parts[i].box.grow, Most(i));
                return;
            }
            foreach (var i in tooSmall)
            {
                lengths[i] = Least(i);
                room -= lengths[i];
                open.Remove(i);
            }
        }

        float Least(int i) => isColumn && allFit ? lengths[i] : Along(parts[i].box.minimum) + Along(parts[i].box.margin.size);
        float Most(int i) => Along(parts[i].box.maximum) + Along(parts[i].box.margin.size);
    }

    private float Along(Vector2 size) => isColumn ? size.y : size.x;
    private float Across(Vector2 size) => isColumn ? size.x : size.y;
    private Vector2 Of(float along, float across) => isColumn ? new(across, along) : new(along, across);
}
