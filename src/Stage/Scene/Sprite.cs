using KX;
using Stage.Drawing;

namespace Stage.Scene;

/// <summary>A picture on the stage. By default it has the picture's own size.</summary>
public class Sprite : Node, ITintable
{
    public Sprite(Picture? picture = null)
    {
        pivot = new Vector2(0.5f, 0.5f);
        this.picture = picture;
    }

    public Picture? picture
    {
        get;
        set
        {
            if (value != null && (size == Vector2.zero || size == field?.size)) size = value.size;
            field = value;
        }
    }

    public Color color { get; set; } = Color.white;

    /// <summary>The owner's colour, in which some parts of the picture are painted.</summary>
    public Color owner { get; set; } = Color.white;

    public ColorMode colorMode { get; set; }

    protected override void Draw(Painter painter)
    {
        if (picture != null) painter.Draw(picture, rect, color, owner, colorMode);
    }
}
