using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;

namespace VL2.Gallery.Scenes.Meadow;

/// <summary>Sunlight from the upper left, shadows of clouds, and leaves in the wind.</summary>
internal sealed class Weather : Node
{
    private const float Wind = 16;
    private const float Width = 2400;

    private static readonly Spray leaves = new("effect/leaf")
    {
        rate = 1.6f, loop = true, life = (9, 12), speed = (45, 75), direction = (-22, -6), spin = (-120, 120), angle = (0, 360),
        scale = (0.5f, 0.85f), box = new(1500, 700), boxCenter = new(-250, 120),
        color = new(Color.white, Color.Parse("#c8e07a")),
        colorOverLife = new(new(0, Color.clear), new(0.1f, Color.white), new(0.9f, Color.white), new(1, Color.clear)),
    };

    private readonly Sprite[] clouds;

    public Weather(Pictures pictures)
    {
        clouds = [Cloud(-700, 160, 1.5f), Cloud(-60, -190, 1.9f), Cloud(620, 130, 1.3f)];
        Add(new Emitter(leaves) { randomSeed = 3 }).Simulate(10, restart: true);
        Add(new Sprite(pictures.Get("effect/sunlight")) { position = new(-620, 400), scale = new(8, 6) });

        Sprite Cloud(float x, float y, float scale)
            => Add(new Sprite(pictures.Get("ground/cloud-shadow")) { position = new(x, y), scale = new(scale, scale) });
    }

    protected override void Update(float elapsed)
    {
        foreach (var cloud in clouds)
        {
            var x = cloud.position.x + Wind * elapsed;
            cloud.position = new(x > Width / 2 ? x - Width : x, cloud.position.y);
        }
    }
}
