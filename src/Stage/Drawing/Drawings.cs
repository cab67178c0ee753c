using KX;

namespace Stage.Drawing;

/// <summary>Keeps drawings as images, one for each size and scale.</summary>
internal sealed class Drawings(Pages pages)
{
    private readonly Dictionary<(IDrawing drawing, float width, float height, float scale), Print> prints = [];

    public Print Get(IDrawing drawing, Vector2 size, float scale)
    {
        var key = (drawing, size.x, size.y, scale);
        if (prints.TryGetValue(key, out var print) && !print.page.isGone) return print;
        foreach (var (other, old) in prints)
            if (old.page.isGone) prints.Remove(other);
        return prints[key] = Draw(drawing, size, scale);
    }

    private Print Draw(IDrawing drawing, Vector2 size, float scale)
    {
        var whole = size + new Vector2(drawing.margin, drawing.margin) * 2;
        scale = MathF.Min(scale, pages.largestSide / (MathF.Max(whole.x, whole.y) + 1));
        var pixels = whole * scale;
        var page = pages.Create((int)MathF.Ceiling(pixels.x), (int)MathF.Ceiling(pixels.y));
        using var sketch = new Sketch(page.size.Width, page.size.Height);
        sketch.canvas.Scale(scale);
        sketch.canvas.Translate(drawing.margin, drawing.margin);
        drawing.Draw(sketch.canvas, size);
        page.Put(sketch, sketch.area, default);
        return Print.Whole(page, scale, pixels);
    }
}
