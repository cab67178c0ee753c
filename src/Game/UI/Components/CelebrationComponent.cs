using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Particles;
using Stage.Windows;

namespace VL2.UI.Components;

/// <summary>A celebration on the whole screen, with rotating rays and confetti from both lower corners.</summary>
internal sealed class CelebrationComponent : WindowComponent
{
    private const int Rays = 14;
    private const float RayLength = 760, TurnTime = 40;

    /// <summary>How far outside the screen the confetti starts, so that its start isn't visible.</summary>
    private const float Beyond = 30;

    /// <summary>The colours of confetti in all celebrations.</summary>
    internal static readonly Color[] colors = [Theme.accent, Theme.good, Theme.bad, Theme.chalk, Color.Parse("#4083f3"), Color.Parse("#f28ab2")];

    private static readonly Spray paper = new("effect/confetti")
    {
        burst = 22, life = (3, 5.5f), speed = (500, 2100), scale = (0.8f, 1.5f), angle = (0, 360), spin = (-400, 400),
        gravity = new(0, 330), drag = 2.2f, colorOverLife = new(new(0, Color.white), new(0.8f, Color.white), new(1, Color.clear)),
    };

    private readonly List<Emitter> left = [], right = [];
    private float time;

    /// <summary>Whether rays are drawn. False on screens that already have a <c>LightRaysComponent</c>.</summary>
    public bool hasRays { get; init; } = true;

    public CelebrationComponent()
    {
        foreach (var color in colors)
        {
            left.Add(Add(new Emitter(paper with { direction = (-80, -40) }) { startColor = color }));
            right.Add(Add(new Emitter(paper with { direction = (-140, -100) }) { startColor = color }));
        }
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        foreach (var emitter in left.Concat(right)) emitter.Play();
    }

    protected override void ArrangeParts()
    {
        foreach (var emitter in left) emitter.position = new(-Beyond, size.y + Beyond);
        foreach (var emitter in right) emitter.position = size + new Vector2(Beyond, Beyond);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        time += Frame.UnscaledDeltaTime;
    }

    protected override void Draw(Painter painter)
    {
        if (!hasRays) return;
        var middle = new Vector2(size.x / 2, size.y * 0.12f);
        var (light, end) = (Theme.accent.WithAlpha(0.4f), Theme.accent.WithAlpha(0));
        for (var i = 0; i < Rays; i++)
        {
            var angle = (i + time / TurnTime * Rays) * 2 * MathF.PI / Rays;
            painter.Triangles([middle, End(angle), End(angle + MathF.PI / Rays)], [light, end, end]);
        }

        Vector2 End(float angle) => middle + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * RayLength;
    }
}
