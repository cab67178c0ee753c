using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gameplay.Scene;

/// <summary>The fire on a building under attack: the smaller the rest of its garrison, the more flames.</summary>
public sealed class PointFire : Node
{
    /// <summary>
    /// The positions of the flames on the picture of a building, from its lower left corner, and their widths. All values are fractions of the
    /// picture's size.
    /// </summary>
    private static readonly (Vector2 position, float width)[] places =
        [(new(0.65f, 0.46f), 0.25f), (new(0.33f, 0.38f), 0.28f), (new(0.5f, 0.58f), 0.32f), (new(0.56f, 0.2f), 0.33f)];

    private readonly Flame[] flames;

    /// <param name="building">The area of the building's picture.</param>
    public PointFire(Pictures pictures, Rect building) => flames = Array.ConvertAll(places, flame
        => Add(new Flame(pictures, building.position + flame.position * building.size, flame.width * building.width)));

    public bool isBurning => flames[0].isBurning;

    /// <param name="percent">The remaining part of the garrison, from 0 to 1.</param>
    public static int CountFlames(float percent) => percent switch
    {
        > 0.8f => 0,
        >= 0.6f => 1,
        >= 0.4f => 2,
        >= 0.2f => 3,
        _ => 4,
    };

    public void Play(float percent)
    {
        var count = CountFlames(percent);
        for (var i = 0; i < flames.Length; i++) flames[i].isBurning = i < count;
    }
}

/// <summary>A flickering flame on a building. It flares up when it is lit, and dies down when it is put out.</summary>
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
        position = place;
        pivot = new(0.5f, 0.08f);
        active = false;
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

/// <summary>The flickering light of a forge's fire.</summary>
internal sealed class Hearth : Sprite
{
    private readonly float fullSize;
    private float time = GlobalRandom.Range(0f, 100f);
    private float strength;

    /// <param name="from">The left end of the fire.</param>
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
        alpha = strength * (0.55f + 0.45f * flicker);
        scale = Vector2.one * (fullSize * (0.85f + 0.3f * flicker));
    }
}
