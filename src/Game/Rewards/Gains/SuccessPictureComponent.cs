using KX;
using KX.Content;
using Stage.Particles;
using Stage.Sounds;
using Stage.Windows.Components;

namespace VL2.Rewards;

/// <summary>The picture of a special reward or success, which hops with a chime and a few stars.</summary>
internal sealed class SuccessPictureComponent : ImageComponent
{
    public static readonly Spray stars = new("effect/star")
    {
        burst = 12, life = (0.5f, 0.9f), speed = (90, 210), scale = (0.6f, 1.1f), spin = (-200, 200),
        gravity = new(0, 260), colorOverLife = new(new(0, Color.white), new(0.6f, Color.white), new(1, Color.clear)),
    };

    private readonly Emitter emitter;

    public SuccessPictureComponent(PictureId picture)
    {
        this.picture = picture;
        emitter = Add(new Emitter(stars));
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        emitter.Play();
        Sound.Play("reward");
        motion.Hop();
    }

    protected override void ArrangeParts() => emitter.position = size / 2;
}
