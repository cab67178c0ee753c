using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Particles;
using Stage.Windows;
using VL2.Views;

namespace VL2.Heroes;

/// <summary>A burst of light and sparks behind a hero.</summary>
internal sealed class FlareComponent : WindowComponent
{
    private const float Time = 1.2f, Rise = 0.15f;
    private const int Sparks = 60;

    private static readonly Color color = Color.Parse("#ffd257");
    private static readonly Spray sparks = new("effect/star")
    {
        life = (0.6f, 1.3f), speed = (300, 760), scale = (0.7f, 1.8f), spin = (-200, 200), drag = 1.6f, gravity = new(0, 420),
        colorOverLife = new(new(0, Color.white), new(0.6f, Color.white), new(1, Color.clear)),
    };

    private readonly Emitter emitter;
    private float age = Time;

    public FlareComponent() => emitter = Add(new Emitter(sparks));

    public void Play()
    {
        age = 0;
        emitter.Emit(Sparks, Vector2.zero);
    }

    protected override void ArrangeParts() => emitter.position = size / 2;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (age < Time) age += Frame.UnscaledDeltaTime;
    }

    protected override void Draw(Painter painter)
    {
        if (age >= Time) return;
        var strength = age < Rise ? age / Rise : 1 - (age - Rise) / (Time - Rise);
        var radius = size.y * (0.5f + 0.3f * age / Time);
        painter.DrawGlow(size / 2, radius, color.WithAlpha(strength));
        painter.DrawGlow(size / 2, radius / 2, Color.white.WithAlpha(strength));
    }
}
