using KX;
using Stage.Particles;
using Stage.Scene;
using VL2.UI.Components;

namespace VL2.Campaign;

/// <summary>A burst of confetti in several colours.</summary>
internal static class Confetti
{
    private static readonly Spray paper = new("effect/confetti")
    {
        burst = 10, life = (0.9f, 1.8f), speed = (120, 520), direction = (-160, -20), scale = (0.4f, 0.8f), angle = (0, 360), spin = (-400, 400),
        gravity = new(0, 420), drag = 1.6f, colorOverLife = new(new(0, Color.white), new(0.7f, Color.white), new(1, Color.clear)),
    };

    public static void Throw(Node holder, Vector2 position)
    {
        foreach (var color in CelebrationComponent.colors)
        {
            var emitter = holder.Add(new Emitter(paper) { startColor = color, position = position });
            emitter.Play();
            Coroutines.RunWaitSeconds(emitter.Destroy, paper.life.max, emitter);
        }
    }
}
