using KX;
using KX.Engine;
using Stage.Particles;
using Stage.Scene;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>Particles that fall or fly everywhere in view, such as drops, flakes and leaves.</summary>
internal sealed class WeatherParticles : Node
{
    /// <summary>
    /// The usual aspect ratio of a screen. On wider screens there are more particles, up to <see cref="MaxScreens"/> times as many.
    /// </summary>
    private const float UsualShape = 16 / 9f, MaxScreens = 3;

    private readonly Camera camera;
    private readonly Emitter emitter;

    /// <summary>The vector from where particles appear to where they disappear.</summary>
    private readonly Vector2 delta;

    /// <param name="maximum">The largest number of particles on a screen of the usual aspect ratio.</param>
    public WeatherParticles(Camera camera, Spray spray, int maximum)
    {
        this.camera = camera;
        var life = (spray.life.min + spray.life.max) / 2;
        var (sin, cos) = MathF.SinCos((spray.direction.min + spray.direction.max) / 2 * (MathF.PI / 180));
        delta = new Vector2(cos, sin) * ((spray.speed.min + spray.speed.max) / 2 * life);
        emitter = Add(new Emitter(spray with { maximum = (int)(maximum * MaxScreens), rate = maximum / life, loop = true }) { intensity = 0 });
        emitter.Play();
    }

    /// <summary>The share of the largest number of particles, from 0 to 1.</summary>
    public float amount { get; set; }

    /// <summary>Places the area where particles start, so that they reach every part of the view.</summary>
    protected override void Update(float elapsed)
    {
        var view = camera.view;
        emitter.intensity = amount * Screen.particleDensity * float.Clamp(view.width / view.height / UsualShape, 1, MaxScreens);
        emitter.boxCenter = view.center - delta / 2;
        emitter.box = new(view.width + MathF.Abs(delta.x), view.height + MathF.Abs(delta.y));
    }
}
