using KX;
using Stage.Particles;
using Stage.Scene;

namespace VL2.Views;

/// <summary>Short clouds of dust and smoke at the houses of a village.</summary>
internal static class HousePuffs
{
    private static readonly Spray dust = new("effect/smoke")
    {
        burst = 14, maximum = 14, life = (0.4f, 0.85f), speed = (30, 130), direction = (-180, 0), scale = (0.9f, 1.7f), angle = (0, 360),
        spin = (-90, 90), drag = 4, box = new(110, 14), scaleOverLife = new(new(0, 0.6f), new(0.3f, 1), new(1, 0.5f)),
        colorOverLife = new(new(0, Color.white), new(0.5f, Color.white.WithAlpha(0.8f)), new(1, Color.white.WithAlpha(0))),
    };

    private static readonly Spray smoke = new("effect/smoke")
    {
        burst = 1, rate = 5, duration = 0.7f, maximum = 5, life = (0.9f, 1.3f), speed = (45, 70), direction = (-110, -70), scale = (0.5f, 0.8f),
        angle = (0, 360), spin = (-40, 40), scaleOverLife = new(new(0, 0.4f), new(1, 1.4f)),
        colorOverLife = new(new(0, Color.white), new(0.5f, Color.white.WithAlpha(0.7f)), new(1, Color.white.WithAlpha(0))),
    };

    public static void RaiseDust(Node house) => Emit(house, dust, Vector2.zero);

    /// <summary>Lets some smoke rise from the roof.</summary>
    public static void Smoke(Node house) => Emit(house, smoke, new(house.size.x * 0.16f, house.rect.yMin + house.size.y * 0.12f));

    private static void Emit(Node house, Spray spray, Vector2 place)
    {
        var emitter = house.Add(new Emitter(spray) { position = place });
        emitter.Play();
        Coroutines.RunWaitSeconds(emitter.Destroy, spray.duration + spray.life.max, emitter);
    }
}
