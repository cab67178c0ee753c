/*
 * Draws cloud shadows that drift across the land without end, and a looping spray of leaves. The
 * constructor creates both, and Update moves only the clouds, since the emitter is a child node of
 * its own.
 */
using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Views.Ground;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Shadows of clouds, and leaves in the wind.</summary>
internal sealed class Weather : Node
{
    private const float Wind = 24;

    private static readonly Spray leaves = new("effect/leaf")
    {
        rate = 1.6f, loop = true, life = (9, 12), speed = (70, 115), direction = (-22, -6), spin = (-120, 120), angle = (0, 360),
        scale = (0.75f, 1.3f), box = new(2400, 1100), boxCenter = new(-400, 190),
        color = new(Color.white, Color.Parse("#c8e07a")),
        colorOverLife = new(new(0, Color.clear), new(0.1f, Color.white), new(0.9f, Color.white), new(1, Color.clear)),
    };

    private readonly Sprite[] clouds;

    public Weather(Pictures pictures)
    {
        clouds = [Cloud(-1500, -150, 2.2f), Cloud(-800, 260, 2.4f), Cloud(60, -300, 2.9f), Cloud(900, 210, 2.1f)];
        // Ten seconds are simulated in advance so that leaves are already in the air at the start.
        // The fixed seed makes their pattern repeatable.
        Add(new Emitter(leaves) { randomSeed = 3 }).Simulate(10, restart: true);

        Sprite Cloud(float x, float y, float scale)
            => Add(new Sprite(pictures.Get("effect/cloud-shadow")) { position = new(x, y), scale = new(scale, scale) });
    }

    protected override void Update(float elapsed)
    {
        foreach (var cloud in clouds)
        {
            var x = cloud.position.x + Wind * elapsed;
            // Subtracting the land's width, instead of jumping to its left edge, keeps the
            // overshoot and so the spacing of the clouds.
            cloud.position = new(x > GroundFrame.land.xMax ? x - GroundFrame.land.width : x, cloud.position.y);
        }
    }
}
