using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Gameplay.Modules.Environment.Gorvak;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>
/// What shines in the giant's raised hand while he works a spell: its colour warns of what will come. Then he throws it, at the buildings that he
/// means or on the ground before him.
/// </summary>
internal sealed class GorvakGlow : Node
{
    /// <summary>The place of the giant's raised hand, seen from his feet.</summary>
    private static readonly Vector2 hand = new(150, 380);

    private const float Largest = 3.4f, Thrown = 2, LeastArc = 120;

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
        lights = [.. Enumerable.Range(0, GorvakTargets.Most)
            .Select(_ => (Add(new Sprite(pictures.Get("effect/glow"))), Add(new Sprite(pictures.Get("effect/glow")))))];
    }

    protected override void Update(float elapsed)
    {
        var (from, spell) = (gorvak.config.position + hand * gorvak.config.size, gorvak.spell);
        var targets = gorvak.values.script.targets;
        for (var i = 0; i < lights.Length; i++)
        {
            if (spell is not var (action, strength, flight) || (i > 0 && (flight == 0 || i >= targets.count))) Shine(i, default, default, 0);
            else if (flight == 0) Shine(i, from, action.glow, Largest * strength);
            else
            {
                var to = i < targets.count ? targets.Get(gorvak.battle, i).position : gorvak.config.position;
                var arc = (LeastArc + 0.15f * Vector2.Distance(from, to)) * 4 * flight * (1 - flight);
                Shine(i, Vector2.Lerp(from, to, flight) + new Vector2(0, arc), action.glow, Thrown);
                sparks.startColor = action.glow;
                sparks.Emit(2, lights[i].outer.position);
            }
        }
    }

    private void Shine(int number, Vector2 place, Color color, float size)
    {
        var (outer, inner) = lights[number];
        outer.position = inner.position = place;
        (outer.scale, outer.color) = (Vector2.one * size, color);
        inner.scale = Vector2.one * (0.3f * size);
        inner.color = Color.white.WithAlpha(float.Min(size, 1));
    }
}
