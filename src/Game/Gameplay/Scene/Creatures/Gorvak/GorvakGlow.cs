/*
 * Shows the giant's spell as glowing lights. Update first hides all of them and then lights those
 * that the current spell needs: one at the hand while flight is 0, and afterwards one for each
 * target through Fly. Shine sets the pair of sprites behind each light. The node itself isn't
 * moved, so positions include that of the giant.
 */
using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Gameplay.Modules.Environment.Gorvak;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>The glow of the giant's spell. It grows in his raised hand, and then he throws it.</summary>
internal sealed class GorvakGlow : Node
{
    /// <summary>The position of the giant's raised hand, relative to his feet.</summary>
    private static readonly Vector2 hand = new(150, 380);

    private const float Largest = 3.4f, Thrown = 2, MinArc = 120;

    private static readonly Spray trail = new("effect/shine")
    {
        maximum = 160, life = (0.3f, 0.7f), speed = (10, 60), scale = (0.5f, 1.3f), box = new(18, 18), gravity = new(0, -60),
        colorOverLife = new(new(0, Color.white), new(1, Color.clear)),
    };

    private readonly GorvakBoss gorvak;
    private readonly (Sprite outer, Sprite inner)[] lights;
    private readonly Emitter sparks;

    public GorvakGlow(Pictures pictures, GorvakBoss gorvak)
    {
        this.gorvak = gorvak;
        sparks = Add(new Emitter(trail));
        // One pair for each possible target; the number of a target is its index here, so
        // targets.count must not exceed Most.
        lights = [.. Enumerable.Range(0, GorvakTargets.Most)
            .Select(_ => (Add(new Sprite(pictures.Get("effect/glow"))), Add(new Sprite(pictures.Get("effect/glow")))))];
    }

    protected override void Update(float elapsed)
    {
        for (var i = 0; i < lights.Length; i++) Shine(i, default, default, 0);
        if (gorvak.spell is not var (action, strength, flight)) return;
        var from = gorvak.config.position + hand * gorvak.config.size;
        if (flight == 0)
        {
            Shine(0, from, action.glow, Largest * strength);
            return;
        }
        var targets = gorvak.values.script.targets;
        // A spell without targets comes down on the giant's own position.
        if (targets.count == 0) Fly(0, from, gorvak.config.position, flight, action.glow);
        for (var i = 0; i < targets.count; i++) Fly(i, from, targets.Get(gorvak.battle, i).position, flight, action.glow);
    }

    /// <param name="flight">The progress of the flight, from 0 to 1.</param>
    private void Fly(int number, Vector2 from, Vector2 to, float flight, Color color)
    {
        // The factor 4 * flight * (1 - flight) is 0 at both ends and 1 in the middle. Over a
        // distance of 400 the arc peaks at 180, and a quarter of the way along it is 135 high.
        var arc = (MinArc + 0.15f * Vector2.Distance(from, to)) * 4 * flight * (1 - flight);
        Shine(number, Vector2.Lerp(from, to, flight) + new Vector2(0, arc), color, Thrown);
        sparks.startColor = color;
        // Has to follow Shine, which moves the light to its new position.
        sparks.Emit(2, lights[number].outer.position);
    }

    private void Shine(int number, Vector2 position, Color color, float size)
    {
        var (outer, inner) = lights[number];
        outer.position = inner.position = position;
        (outer.scale, outer.color) = (Vector2.one * size, color);
        inner.scale = Vector2.one * (0.3f * size);
        // Below a size of 1 the white core fades as well as shrinks; at 0 it is fully transparent.
        inner.color = Color.white.WithAlpha(float.Min(size, 1));
    }
}
