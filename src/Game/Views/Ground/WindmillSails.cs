using Stage.Drawing;
using Stage.Scene;

namespace VL2.Views.Ground;

/// <summary>They turn on their mill, in the same light.</summary>
internal sealed class WindmillSails : Sprite
{
    /// <summary>In degrees a second.</summary>
    private const float Speed = -24;

    private readonly Sprite mill;

    public WindmillSails(Pictures pictures, Sprite mill) : base(pictures.Get("nature/windmill-sails"))
    {
        this.mill = mill;
        position = new(-5, 94);
        angle = mill.position.x; // each stands differently
    }

    protected override void Update(float elapsed)
    {
        angle += Speed * elapsed;
        color = mill.color;
    }
}
