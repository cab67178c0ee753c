using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Gameplay.Scene.Effects;

namespace VL2.Gameplay.Modules;

/// <summary>Draws the bullets of towers and the shots of armed units. The drawn shots of units have no effect on the match.</summary>
public sealed class VisualBulletsModule : ModuleBase
{
    /// <summary>The distance at which a shot has reached its target.</summary>
    private const float Near = 0.1f;

    private static readonly Spray flashes = new("effect/spark")
    {
        maximum = 100, life = (0.1f, 0.16f), scale = (0.9f, 1.3f), angle = (0, 90),
        scaleOverLife = new(new(0, 0.5f), new(0.5f, 1), new(1, 0.2f)),
    };

    private static readonly Spray puffs = new("effect/smoke")
    {
        maximum = 250, life = (0.35f, 0.6f), speed = (30, 90), scale = (0.5f, 0.85f), drag = 3,
        scaleOverLife = new(new(0, 0.4f), new(0.2f, 1), new(1, 0)),
    };

    private readonly GameplayComponent root;
    private readonly TowerBullets towerBullets;
    private readonly SpriteBatch bulletParticles;
    private readonly Emitter bulletFirePointParticles;
    private readonly Emitter bulletBoomParticles;
    private readonly Picture arrow;
    private readonly Picture streak;
    private readonly Picture spark;
    private readonly List<Bullet> bullets = [];

    public VisualBulletsModule(Battle battle, GameplayComponent root) : base(battle)
    {
        (this.root, towerBullets) = (root, new(root, this));
        arrow = root.pictures.Get("effect/arrow");
        streak = root.pictures.Get("effect/streak");
        spark = root.pictures.Get("effect/spark");
        bulletParticles = root.layers.above.Add(new SpriteBatch());
        bulletFirePointParticles = root.layers.above.Add(new Emitter(flashes));
        bulletBoomParticles = root.layers.above.Add(new Emitter(puffs));
    }

    private readonly record struct Bullet(Vector2 position, Vector2 target, Picture picture);

    /// <summary>Shows a flying shot that has no effect on the match.</summary>
    /// <param name="picture">The picture of the shot; null for an arrow.</param>
    public void Add(Vector2 source, Vector2 target, Picture? picture = null)
    {
        if (Vector2.Distance(source, target) <= Near) return;
        bullets.Add(new(source, target, picture ?? arrow));
        var toMuzzle = (target - source).normalized * battle.parameters.effects.bulletFirePointDistanceEffect;
        if (root.perception.IsVisible(source)) bulletFirePointParticles.Emit(1, source + toMuzzle);
    }

    public override void Update(float deltaTime)
    {
        bulletParticles.Clear();
        towerBullets.UpdateVisual(deltaTime);
        for (var i = bullets.Count - 1; i >= 0; i--) Fly(i, battle.parameters.effects.visualBulletSpeed * deltaTime);
    }

    /// <summary>Draws a bullet in this frame, with a streak behind it.</summary>
    internal void Show(Picture picture, Vector2 position, Vector2 direction, float streakAlpha)
    {
        if (!root.perception.IsVisible(position)) return;
        var angle = MathF.Atan2(direction.y, direction.x) * (180 / MathF.PI);
        var quad = new Quad { scale = Vector2.one * 1.25f, angle = angle, owner = Color.white };
        var tail = position - direction.normalized * (streak.size.x * 0.6f);
        bulletParticles.Add(quad with { picture = streak, position = tail, color = Color.white.WithAlpha(streakAlpha) });
        bulletParticles.Add(quad with { picture = picture, position = position, color = Color.white });
    }

    /// <summary>Shows light where a tower has just fired.</summary>
    internal void Flash(Vector2 position, float size)
    {
        if (root.perception.IsVisible(position))
            bulletParticles.Add(new() { picture = spark, position = position, scale = Vector2.one * (2.5f * size), color = Color.white });
    }

    internal void ShowImpact(Vector2 position)
    {
        if (!root.perception.IsVisible(position)) return;
        bulletBoomParticles.Emit(5, position);
        bulletFirePointParticles.Emit(1, position);
    }

    private void Fly(int index, float distance)
    {
        var (position, target, picture) = bullets[index];
        var delta = target - position;
        if (delta.magnitude <= distance + Near)
        {
            bullets.RemoveAt(index);
            ShowImpact(target);
            return;
        }
        position += delta.normalized * distance;
        bullets[index] = new(position, target, picture);
        Show(picture, position, delta, 1);
    }
}
