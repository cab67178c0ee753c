using KX;
using KX.Engine;
using Stage.Particles;
using Stage.Scene;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>Things that fall or fly everywhere in view: drops, flakes, leaves.</summary>
internal sealed class Flurry : Node
{
    /// <summary>How wide a usual screen is for its height, and how many of them can stand side by side with no less in the air.</summary>
    private const float UsualShape = 16 / 9f, MostScreens = 3;

    private readonly Camera camera;
    private readonly Emitter emitter;

    /// <summary>The way from where the things appear to where they vanish.</summary>
    private readonly Vector2 way;

    /// <param name="maximum">How many things are in the air over a usual screen when there is the most of them.</param>
    public Flurry(Camera camera, Spray spray, int maximum)
    {
        this.camera = camera;
        var life = (spray.life.min + spray.life.max) / 2;
        var (sin, cos) = MathF.SinCos((spray.direction.min + spray.direction.max) / 2 * (MathF.PI / 180));
        way = new Vector2(cos, sin) * ((spray.speed.min + spray.speed.max) / 2 * life);
        emitter = Add(new Emitter(spray with { maximum = (int)(maximum * MostScreens), rate = maximum / life, loop = true }) { intensity = 0 });
        emitter.Play();
    }

    /// <summary>How many things set out, from 0 to 1.</summary>
    public float amount { get; set; }

    /// <summary>Things set out early enough to reach every place.</summary>
    protected override void Update(float elapsed)
    {
        var view = camera.view;
        emitter.intensity = amount * Screen.richness * float.Clamp(view.width / view.height / UsualShape, 1, MostScreens);
        emitter.boxCenter = view.center - way / 2;
        emitter.box = new(view.width + MathF.Abs(way.x), view.height + MathF.Abs(way.y));
    }
}
