using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay.Modules.Environment.Gorvak;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>What shines in the giant's raised hand while he works a spell: its colour warns of what will come.</summary>
internal sealed class GorvakGlow : Node
{
    /// <summary>Where his hand is then, seen from his feet.</summary>
    private static readonly Vector2 hand = new(150, 380);

    private const float Largest = 3.4f;

    private readonly GorvakBoss gorvak;
    private readonly Sprite outer, inner;

    public GorvakGlow(Pictures pictures, GorvakBoss gorvak)
    {
        this.gorvak = gorvak;
        position = gorvak.config.position + hand * gorvak.config.size;
        outer = Add(new Sprite(pictures.Get("effect/glow")));
        inner = Add(new Sprite(pictures.Get("effect/glow")) { scale = new(0.8f, 0.8f) });
    }

    protected override void Update(float elapsed)
    {
        var (glow, strength) = gorvak.spell is { } spell ? (spell.action.glow, spell.strength) : (Color.clear, 0);
        outer.scale = Vector2.one * (Largest * strength);
        outer.color = glow;
        inner.color = Color.white.WithAlpha(strength);
    }
}
