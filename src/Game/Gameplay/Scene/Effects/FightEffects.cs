using KX;
using KX.Engine;
using Stage.Particles;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>A cloud of dust in front of each building under attack, with flashing weapons and flying stars.</summary>
public sealed class FightEffects(GameplayComponent root)
{
    private static readonly Vector2 size = new(120, 44);

    private static readonly Spray clouds = new("effect/smoke")
    {
        maximum = 400, life = (0.5f, 0.9f), speed = (10, 40), direction = (20, 160), scale = (0.9f, 1.7f),
        angle = (-30, 30), spin = (-50, 50), box = size, scaleOverLife = new(new(0, 0.2f), new(0.2f, 1), new(0.5f, 0.95f), new(1, 0)),
    };

    private static readonly Spray flashes = new("effect/clash")
    {
        maximum = 100, life = (0.12f, 0.22f), scale = (0.7f, 1.3f), angle = (0, 90), box = size,
        scaleOverLife = new(new(0, 0.4f), new(0.4f, 1), new(1, 0.2f)),
    };

    private static readonly Spray stars = new("effect/star")
    {
        maximum = 100, life = (0.5f, 0.8f), speed = (90, 190), direction = (40, 140), scale = (0.9f, 1.4f),
        angle = (0, 360), spin = (-400, 400), gravity = new(0, -360), box = size * 0.6f,
        colorOverLife = new(new(0, Color.white), new(0.7f, Color.white), new(1, Color.white.WithAlpha(0))),
    };

    /// <summary>The emitters for all fights, and how many particles per second each of them emits for a fight at its fiercest.</summary>
    private readonly (Emitter emitter, float rate)[] parts =
    [
        (root.layers.above.Add(new Emitter(clouds)), 19),
        (root.layers.above.Add(new Emitter(flashes)), 9),
        (root.layers.above.Add(new Emitter(stars)), 5),
    ];

    public void UpdateVisual(float deltaTime)
    {
        foreach (var point in root.battle.gameplay.points)
            if (point.fight.values.attackTimer > 0 && root.perception.IsVisible(point.position) && !root.points[point.index].visual.isCovered)
                Fight(point.position, point.fight.values.attackTimer, deltaTime);
    }

    /// <param name="fury">The strength of the fight: 1 at each blow, and 0 a second later.</param>
    private void Fight(Vector2 position, float fury, float deltaTime)
    {
        foreach (var (emitter, rate) in parts)
            if (GlobalRandom.Range(0f, 1f) < rate * fury * deltaTime) emitter.Emit(1, position);
    }
}
