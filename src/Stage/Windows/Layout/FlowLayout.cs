using KX;

namespace Stage.Windows.Layout;

/// <summary>Places parts side by side at their own width, and starts a new row when the next part doesn't fit.</summary>
/// <param name="isCentered">Whether each row is centred; otherwise all start at the left, like lines of text.</param>
public sealed class FlowLayout(float gap, bool isCentered = true) : ILayout
{
    public Vector2 Measure(List<PlacedNode> parts, Vector2 available)
    {
        var rows = Break(parts, available);
        return rows.Count == 0 ? Vector2.zero : new(rows.Max(row => row.size.x), rows.Sum(row => row.size.y) + gap * (rows.Count - 1));
    }

    public void Arrange(List<PlacedNode> parts, Rect place)
    {
        var y = place.y;
        foreach (var row in Break(parts, place.size))
        {
            var x = isCentered ? place.x + (place.width - row.size.x) / 2 : place.x;
            foreach (var part in row.parts)
            {
                var width = part.GetDesiredSize(place.size).x;
                part.Place(new(x, y, width, row.size.y), Align.Stretch, part.box.vertical ?? part.box.align);
                x += width + gap;
            }
            y += row.size.y + gap;
        }
    }

    private List<(List<PlacedNode> parts, Vector2 size)> Break(List<PlacedNode> parts, Vector2 available)
    {
        List<(List<PlacedNode> parts, Vector2 size)> rows = [];
        foreach (var part in parts)
        {
            var wanted = part.GetDesiredSize(available);
            if (rows.Count == 0 || rows[^1].size.x + gap + wanted.x > available.x) rows.Add(([part], wanted));
            else
            {
                var (row, size) = rows[^1];
                row.Add(part);
                rows[^1] = (row, new(size.x + gap + wanted.x, MathF.Max(size.y, wanted.y)));
            }
        }
        return rows;
    }
}
