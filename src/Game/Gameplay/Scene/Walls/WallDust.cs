using KX;
using Stage.Particles;

namespace VL2.Gameplay.Scene.Walls;

/// <summary>What flies off walls. One fountain of each kind serves all of them.</summary>
internal sealed class WallDust(Stage.Scene.Node air)
{
    private static readonly Spray clouds = new("effect/smoke")
    {
        maximum = 160, life = (0.5f, 1.1f), speed = (30, 110), direction = (10, 170), scale = (0.9f, 1.9f), angle = (0, 360), spin = (-60, 60),
        drag = 3, box = new(60, 20), scaleOverLife = new(new(0, 0.4f), new(0.3f, 1), new(1, 1.2f)),
        colorOverLife = new(new(0, Color.white), new(0.5f, Color.white.WithAlpha(0.8f)), new(1, Color.white.WithAlpha(0))),
    };

    private static readonly Spray chips = new("effect/stone")
    {
        maximum = 120, life = (0.5f, 0.8f), speed = (110, 260), direction = (35, 145), scale = (0.35f, 0.8f), angle = (0, 360), spin = (-500, 500),
        gravity = new(0, -700), colorOverLife = new(new(0.7f, Color.white), new(1, Color.white.WithAlpha(0))),
    };

    private readonly Emitter cloudEmitter = air.Add(new Emitter(clouds));
    private readonly Emitter chipEmitter = air.Add(new Emitter(chips));

    /// <summary>A bullet has hit the wall.</summary>
    public void Chip(Vector2 place) => chipEmitter.Emit(3, place + new Vector2(0, 35));

    /// <summary>A piece comes down.</summary>
    public void Fall(Vector2 place)
    {
        cloudEmitter.Emit(7, place + new Vector2(0, 20));
        chipEmitter.Emit(5, place + new Vector2(0, 30));
    }
}
