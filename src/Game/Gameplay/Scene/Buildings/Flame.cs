using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gameplay.Scene;

/// <summary>One flame on a burning building. It flares up and dies down, and flickers as long as it burns.</summary>
internal sealed class Flame : Sprite
{
    private const int Pictures = 4;
    private const float PicturesPerSecond = 9;

    private readonly Picture[] pictures = new Picture[Pictures];
    private readonly float fullSize;
    private Spring strength;
    private float time = GlobalRandom.Range(0f, 1f);

    public Flame(Pictures pictures, Vector2 place, float width)
    {
        for (var i = 0; i < Pictures; i++) this.pictures[i] = pictures.Get($"effect/flame/{i + 1}");
        (position, pivot, active) = (place, new(0.5f, 0.08f), false);
        fullSize = width / this.pictures[0].size.x;
    }

    public bool isBurning
    {
        get => strength.target > 0;
        set
        {
            strength.target = value ? 1 : 0;
            active |= value;
        }
    }

    protected override void Update(float elapsed)
    {
        time += elapsed;
        strength.Step(elapsed, 160, 0.6f);
        if (strength is { isResting: true, value: 0 }) active = false;
        var flicker = 1 + 0.07f * MathF.Sin(time * 23) + 0.05f * MathF.Sin(time * 37);
        scale = Vector2.one * (fullSize * flicker * MathF.Max(0, strength.value));
        angle = 5 * MathF.Sin(time * 7);
        picture = pictures[(int)(time * PicturesPerSecond) % Pictures];
    }
}
