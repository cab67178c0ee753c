using Stage.Particles;
using Stage.Windows;
using VL2.Gameplay.Scene.Effects;
using VL2.Views.Ground;

namespace VL2.Gameplay;

/// <summary>The opening of a match: a gust blows particles that are typical for the region across the screen.</summary>
public sealed class GameplayForegroundComponent : WindowComponent
{
    private readonly Emitter gust;

    public GameplayForegroundComponent(GroundStyle.AirParticles air)
    {
        var calm = Ambience.FindSpray(air);
        gust = Add(new Emitter(calm with
        {
            rate = 45,
            duration = 0.7f,
            loop = false,
            life = (1.5f, 2.2f),
            speed = (900, 1700),
            direction = (-4, 14),
            scale = (0.8f, 1.6f),
            boxCenter = default,
        }));
    }

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        gust.Play();
    }

    protected override void ArrangeParts() => (gust.position, gust.box) = (new(-150, size.y / 2), new(200, size.y * 1.2f));
}
