using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gameplay.Scene;

/// <summary>The light of a forge's fire. It never rests.</summary>
internal sealed class Hearth : Sprite
{
    private readonly float fullSize;
    private float time = GlobalRandom.Range(0f, 100f);
    private float strength;

    /// <param name="from">The left side of the fire.</param>
    public Hearth(Pictures pictures, Vector2 from, Vector2 to) : base(pictures.Get("effect/glow"))
    {
        position = Vector2.Lerp(from, to, 0.5f);
        fullSize = (to.x - from.x) * 2.1f / size.x;
    }

    public bool isLit { get; set; }

    protected override void Update(float elapsed)
    {
        time += elapsed;
        strength += ((isLit ? 1 : 0) - strength) * MathF.Min(1, elapsed * 3);
        var flicker = Noise.At(time * 5, 0);
        (alpha, scale) = (strength * (0.55f + 0.45f * flicker), Vector2.one * (fullSize * (0.85f + 0.3f * flicker)));
    }
}
