/*
 * Draws the bomb-dropping pelican from the state of the FlyBomb module. In each frame, Update
 * compares hitTick and isFlying with what it last saw to start sounds, feathers and the health
 * bar, and then chooses one of three cases: flying, killed or hidden. The child FallingBombs
 * rebuilds its two sprite batches from the current bombs and calls back into OnDropped, which
 * makes the pelican open its bill. The shadow, feathers and health bar hang in the layers of root
 * instead of under this node, so moving or hiding the pelican doesn't affect the shadow, which has
 * to be updated along with it.
 */
using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Environment;
using FlyBomb = VL2.Gameplay.Modules.Environment.FlyBomb;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>Shows the pelican that flies over the map and drops bombs.</summary>
public sealed class FlyBombView : Node
{
    /// <summary>
    /// The fade-out is the last second of LyingTime: alpha stays 1 until 2.5 seconds after the hit
    /// and reaches 0 at 3.5.
    /// </summary>
    private const float FallTime = 1, LyingTime = 2.5f;

    private static readonly Spray plumage = new("creature/pelican/feather")
    {
        maximum = 120, life = (1.2f, 2.4f), speed = (40, 190), direction = (0, 360), scale = (0.8f, 1.4f), angle = (0, 360), spin = (-160, 160),
        gravity = new(0, -60), drag = 1.6f, noise = 120, colorOverLife = new(new(0.7f, Color.white), new(1, Color.clear)),
    };

    private readonly GameplayComponent root;
    private readonly FlyBomb flyBomb;
    private readonly Pelican pelican;
    private readonly Sprite shadow;
    private readonly Emitter feathers;
    private readonly HealthBar healthBar;
    /// <summary>
    /// Must not become readonly: calls on a readonly struct field run on a copy, so whatever IsNew
    /// stores would be lost.
    /// </summary>
    private MatchEventDetector hit;
    private bool wasFlying;

    public FlyBombView(GameplayComponent root, FlyBomb flyBomb)
    {
        (this.root, this.flyBomb) = (root, flyBomb);
        shadow = root.layers.flat.Add(new Sprite(root.pictures.Get("effect/shadow")) { scale = new(4.4f, 4) });
        Add(new FallingBombs(root, flyBomb, OnDropped));
        pelican = Add(new Pelican(root.pictures));
        feathers = root.layers.above.Add(new Emitter(plumage));
        healthBar = root.layers.signs.Add(new HealthBar(root, pelican, below: 90));
    }

    private float timeSinceTick => root.battle.clock.timeSinceTick;

    protected override void Update(float elapsed)
    {
        var values = flyBomb.values;
        if (hit.IsNew(root.battle, values.hitTick)) OnHit(values);
        if (flyBomb.isFlying && !wasFlying) root.PlaySound("creature/pelican", null, pelican.position);
        wasFlying = flyBomb.isFlying;
        // Cleared in each frame because only Fall sets them. Otherwise a pelican that flies again
        // would still tumble or look dazed.
        pelican.isFalling = pelican.isDizzy = false;
        // The time since the last tick is added to the timer, so the pelican glides between ticks
        // instead of jumping.
        if (flyBomb.isFlying) PlacePelican(flyBomb.GetPlace(values.flyTimer + timeSinceTick), flyBomb.GetHeight(values.flyTimer + timeSinceTick), 1);
        else if (values.flyState == FlyBomb.FlyState.Killed) Fall(values, root.battle.clock.GetTimeSince(values.hitTick));
        else PlacePelican(default, 0, 0);
    }

    /// <param name="time">Seconds since the last hit.</param>
    private void Fall(in FlyBomb.Values values, float time)
    {
        var part = float.Clamp(time / FallTime, 0, 1);
        (pelican.isFalling, pelican.isDizzy) = (part < 1, part >= 1);
        // The square makes the fall start slowly and speed up: after 0.5 seconds, a quarter of the
        // way down to height 30 is done. The place leaves out timeSinceTick, which would make the
        // body drift between ticks.
        PlacePelican(flyBomb.GetPlace(values.flyTimer), float.Lerp(flyBomb.GetHeight(values.flyTimer), 30, part * part),
            float.Clamp(FallTime + LyingTime - time, 0, 1));
    }

    private void PlacePelican(Vector2 position, float height, float alpha)
    {
        // Visibility is judged at the point on the ground, not at the raised body. While hidden,
        // the pelican keeps its last position.
        pelican.active = shadow.active = alpha > 0 && root.perception.IsVisible(position);
        if (!pelican.active) return;
        (pelican.position, pelican.alpha) = (position + new Vector2(0, height), alpha);
        pelican.scale = new(flyBomb.isHeadedRight ? 1 : -1, 1);
        (shadow.position, shadow.alpha) = (position, alpha);
    }

    private void OnHit(in FlyBomb.Values values)
    {
        pelican.OnHit();
        healthBar.Show((float)values.health / flyBomb.config.health);
        feathers.Emit(values.health > 0 ? 5 : 40, pelican.position);
        root.PlaySound(values.health > 0 ? "creature/pelican-hit" : "creature/pelican-falls", null, pelican.position);
    }

    private void OnDropped()
    {
        pelican.Drop();
        root.PlaySound("creature/bomb-falls", null, pelican.position);
    }
}

/// <summary>The falling bombs, and their shadows on the ground.</summary>
internal sealed class FallingBombs(GameplayComponent root, FlyBomb flyBomb, Action onDropped) : Node
{
    private const float Turns = 260;

    private readonly SpriteBatch shadows = root.layers.flat.Add(new SpriteBatch());
    private readonly SpriteBatch bombs = root.layers.above.Add(new SpriteBatch());
    private readonly Picture shadow = root.pictures.Get("effect/shadow");
    private readonly Picture picture = root.pictures.Get("creature/pelican/bomb");
    private int shown;

    protected override void Update(float elapsed)
    {
        shadows.Clear();
        bombs.Clear();
        foreach (var bomb in flyBomb.bombs.all) Show(bomb);
        // Both counts cover only the bombs in view, since Show skips the others. A rise from 1 to
        // 3 still gives a single call.
        if (bombs.Count > shown) onDropped();
        shown = bombs.Count;
    }

    private void Show(in DroppedBombs.Bomb bomb)
    {
        var time = bomb.time + root.battle.clock.timeSinceTick;
        var position = bomb.GetPlace(time);
        // The time runs on past the last tick and can pass the landing. Without the limit, the
        // bomb would sink below its shadow.
        var height = MathF.Max(0, flyBomb.bombs.GetHeight(bomb, time));
        if (!root.perception.IsVisible(position)) return;
        // 0 at the height of release and 1 on the ground. Halfway down it is 0.5, which gives the
        // shadow a scale of 1.5 and an alpha of 0.7.
        var nearness = 1 - height / bomb.height;
        shadows.Add(new()
        {
            picture = shadow, position = position, scale = Vector2.one * (1 + nearness), color = Color.white.WithAlpha(0.4f + 0.6f * nearness),
        });
        bombs.Add(new()
        {
            picture = picture, position = position + new Vector2(0, height), scale = Vector2.one, angle = -Turns * time, color = Color.white,
        });
    }
}
