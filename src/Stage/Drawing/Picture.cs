using KX;
using KX.Content;

namespace Stage.Drawing;

/// <summary>
/// A picture ready to be drawn, with a second layer where a part of it takes the owner's colour. Get it from
/// <see cref="Pictures"/>.
/// </summary>
public sealed class Picture
{
    private readonly Painting painting;
    private readonly List<(PrintKind kind, Print print)> prints = [];

    internal Picture(PictureId id, Painting painting)
    {
        this.id = id;
        this.painting = painting;
    }

    public PictureId id { get; }

    /// <summary>In the units it was painted in.</summary>
    public Vector2 size => painting.size;

    /// <summary>Whether a part of it takes the colour of its owner.</summary>
    public bool hasOwnerLayer => painting.owner != null;

    /// <summary>The picture in pixels. It is drawn when it is first needed in this way.</summary>
    internal Print GetPrint(Printer printer, PrintKind kind)
    {
        for (var i = 0; i < prints.Count; i++)
        {
            if (prints[i].kind != kind) continue;
            if (!prints[i].print.page.isGone) return prints[i].print;
            prints.RemoveAt(i--);
        }
        var print = printer.Draw(painting, kind);
        prints.Add((kind, print));
        return print;
    }
}
