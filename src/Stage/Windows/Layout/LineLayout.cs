using KX;

namespace Stage.Windows.Layout;

/// <summary>
/// Places parts one after another in a row or column. Parts with <see cref="LayoutBox.grow"/> share the free space, and are the first to shrink if
/// there is too little.
/// </summary>
/// <remarks>The methods run very often when a page opens, so they use plain loops and pooled lists.</remarks>
public sealed class LineLayout(bool isColumn, float gap, Align spread = Align.Start) : ILayout
{
    /// <summary>Places parts from left to right.</summary>
    public static LineLayout Row(float gap, Align spread = Align.Start) => new(isColumn: false, gap, spread);

    /// <summary>Places parts from top to bottom.</summary>
    public static LineLayout Column(float gap, Align spread = Align.Start) => new(isColumn: true, gap, spread);

    public Vector2 Measure(List<PlacedNode> parts, Vector2 available)
    {
        if (parts.Count == 0) return Vector2.zero;
        using var lengths = Divide(parts, available);
        var (wanted, across) = (0.0, 0f);
        for (var i = 0; i < parts.Count; i++)
        {
            wanted += Along(parts[i].GetDesiredSize(available));
            across = MathF.Max(across, Across(parts[i].GetDesiredSize(Of(lengths[i], Across(available)))));
        }
        return Of(MathF.Min((float)wanted + gap * (parts.Count - 1), Along(available)), across);
    }

    public void Arrange(List<PlacedNode> parts, Rect place)
    {
        if (parts.Count == 0) return;
        using var lengths = Divide(parts, place.size);
        var left = MathF.Max(0, Along(place.size) - Sum(lengths) - gap * (parts.Count - 1));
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
    private PooledList<float> Divide(List<PlacedNode> parts, Vector2 available)
    {
        var lengths = ListPool<float>.Get();
        var (rigid, grows) = (0.0, false);
        foreach (var part in parts)
        {
            lengths.Add(Along(part.GetDesiredSize(available)));
            if (part.box.grow > 0) grows = true;
            else rigid += lengths[^1];
        }
        var room = Along(available) - gap * (parts.Count - 1);
        if (float.IsPositiveInfinity(room)) return lengths;

        if (grows) ShareOut(parts, lengths, room - (float)rigid);
        var needed = Sum(lengths);
        if (needed > room && needed > 0)
            for (var i = 0; i < lengths.Count; i++) lengths[i] *= MathF.Max(0, room) / needed;
        return lengths;
    }

    /// <summary>
    /// Distributes the space among the growing parts. In a column with enough space for all, each gets at least the height that it needs. In a row,
    /// parts can get narrower than they need, since texts can wrap.
    /// </summary>
    private void ShareOut(List<PlacedNode> parts, List<float> lengths, float room)
    {
        using var open = ListPool<int>.Get();
        var needed = 0.0;
        for (var i = 0; i < parts.Count; i++)
        {
            if (parts[i].box.grow <= 0) continue;
            open.Add(i);
            needed += lengths[i];
        }
        var allFit = (float)needed <= room;
        while (open.Count > 0)
        {
            var (shares, before) = (0.0, open.Count);
            foreach (var i in open) shares += parts[i].box.grow;
            var each = MathF.Max(0, room) / (float)shares;
            for (var next = 0; next < open.Count;)
            {
                var i = open[next];
                if (Least(i) <= each * parts[i].box.grow)
                {
                    next++;
                    continue;
                }
                lengths[i] = Least(i);
                room -= lengths[i];
                open.RemoveAt(next);
            }
            if (open.Count < before) continue;
            foreach (var i in open) lengths[i] = MathF.Min(each * parts[i].box.grow, Most(i));
            return;
        }

        float Least(int i) => isColumn && allFit ? lengths[i] : Along(parts[i].box.minimum) + Along(parts[i].box.margin.size);
        float Most(int i) => Along(parts[i].box.maximum) + Along(parts[i].box.margin.size);
    }

    private static float Sum(List<float> lengths)
    {
        var sum = 0.0;
        foreach (var length in lengths) sum += length;
        return (float)sum;
    }

    private float Along(Vector2 size) => isColumn ? size.y : size.x;
    private float Across(Vector2 size) => isColumn ? size.x : size.y;
    private Vector2 Of(float along, float across) => isColumn ? new(across, along) : new(along, across);
}
