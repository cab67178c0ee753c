using KX;
using Stage.Particles;
using Stage.Scene;
using VL2.Gameplay.Modules.Environment.Gorvak;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>Rises from the giant's nose as long as he is half asleep and has nothing to do.</summary>
internal sealed class GorvakSnore : Node
{
    /// <summary>Seen from his feet.</summary>
    private static readonly Vector2 nose = new(40, 345);

    private static readonly Spray breath = new("effect/snore")
    {
        rate = 0.9f, loop = true, maximum = 8, life = (2.4f, 3), speed = (40, 60), direction = (50, 70), scale = (1.4f, 2.4f), angle = (-10, 10),
        colorOverLife = new(new(0, Color.clear), new(0.15f, Color.white), new(0.7f, Color.white), new(1, Color.clear)),
    };

    private readonly GorvakBoss gorvak;
    private readonly Emitter emitter = new(breath);

    public GorvakSnore(GorvakBoss gorvak)
    {
        (this.gorvak, position) = (gorvak, gorvak.config.position + nose * gorvak.config.size);
        Add(emitter);
    }

    protected override void Update(float elapsed)
    {
        if (gorvak.isSleepy && gorvak.action == null) emitter.Play();
        else emitter.Stop();
    }
}
