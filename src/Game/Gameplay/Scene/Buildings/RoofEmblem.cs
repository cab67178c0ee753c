using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gameplay.Scene;

/// <summary>Tells whose building it is to players who see no colours.</summary>
internal sealed class RoofEmblem : Sprite
{
    private readonly Pictures pictures;
    private readonly float width;

    /// <param name="from">The left end of its place on the roof; the other end says how wide it is.</param>
    public RoofEmblem(Pictures pictures, Vector2 from, Vector2 to)
    {
        (this.pictures, width) = (pictures, to.x - from.x);
        (position, active) = (Vector2.Lerp(from, to, 0.5f), false);
    }

    /// <param name="emblem">None: the colour alone tells whose it is.</param>
    public void Show(PictureId emblem)
    {
        active = !emblem.isEmpty;
        if (!active) return;
        picture = pictures.Get(emblem);
        scale = Vector2.one * (width / picture.size.x);
    }
}
