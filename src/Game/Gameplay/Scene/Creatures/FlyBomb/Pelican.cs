/*
 * Builds a pelican from separate pictures and moves them in code. The owner sets isFalling and
 * isDizzy and calls Drop and OnHit; the latter two merely push a spring, and Update turns the
 * spring values and one running clock into scales and angles in each frame.
 */
using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>A pelican that carries bombs in its pouch.</summary>
internal sealed class Pelican : Node
{
    private const float WingBeat = 0.62f, WingsDown = -0.75f;

    /// <summary>The centre of the pelican in the picture of its body.</summary>
    private static readonly Vector2 middle = new(95, 92);

    private static readonly Color shade = new(0.8f, 0.76f, 0.74f);

    private readonly Sprite farWing, nearWing, pouch, bill, stars;
    private Spring gulp = new(1), shake;
    /// <summary>
    /// Starts at a random point of the wing beat, so that pelicans don't flap in step.
    /// </summary>
    private float time = GlobalRandom.Range(0, WingBeat);

    public Pelican(Pictures pictures)
    {
        farWing = Part("wing", new(98, 108), new(116, 70));
        farWing.color = shade;
        pouch = Part("pouch", new(4, 6), new(156, 50));
        Part("body", middle, middle);
        bill = Part("bill", new(6, 14), new(168, 42));
        nearWing = Part("wing", new(98, 108), new(98, 84));
        stars = Add(new Sprite(pictures.Get("effect/skill/dazed")) { position = new(54, 96) });

        Sprite Part(string name, Vector2 joint, Vector2 position)
        {
            var picture = pictures.Get($"creature/pelican/{name}");
            // Joints and positions are measured in picture pixels with y pointing down, so both
            // are flipped here. The pouch at (156, 50) lands at (61, 42) from the middle of the
            // body.
            return Add(new Sprite(picture)
            {
                pivot = new(joint.x / picture.size.x, 1 - joint.y / picture.size.y), position = new(position.x - middle.x, middle.y - position.y),
            });
        }
    }

    public bool isFalling { get; set; }

    /// <summary>Whether the pelican sits dazed on the ground.</summary>
    public bool isDizzy { get; set; }

    /// <summary>Opens the bill and lets the pouch swing when a bomb drops.</summary>
    public void Drop() => gulp.velocity += 7;

    public void OnHit() => shake.velocity += 260;

    protected override void Update(float elapsed)
    {
        time += elapsed * (isFalling ? 3 : isDizzy ? 0.4f : 1);
        gulp.Step(elapsed, 160, 0.3f);
        shake.Step(elapsed, 320, 0.25f);
        // Swings between 0 and 1, which the wings turn into heights from -0.75 to 1; a negative
        // height folds them below the joint. A dizzy pelican keeps them down.
        var beat = isDizzy ? 0 : 0.5f + 0.5f * MathF.Sin(time / WingBeat * MathF.Tau);
        stars.active = isDizzy;
        stars.scale = new(1.5f * MathF.Cos(time * 8), 1.5f);
        nearWing.scale = new(1, float.Lerp(WingsDown, 1, beat));
        farWing.scale = new(0.95f, float.Lerp(WingsDown, 1, beat));
        pouch.scale = new(1, gulp.value);
        pouch.angle = -10 * (gulp.value - 1);
        // A gulp of 1 is the resting state. At 1.2 the bill opens by 5, and below 1 the limit
        // keeps it from turning the other way.
        bill.angle = MathF.Max(0, 25 * (gulp.value - 1));
        angle = isFalling ? -500 * time : shake.value + 4 * MathF.Sin(time / WingBeat * MathF.Tau + 2);
    }
}
