using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Scene.Units;

/// <summary>Shows the effects of skills on a unit: at its feet, over its head or around it.</summary>
internal sealed class UnitSkillEffects(GameplayComponent root)
{
    /// <summary>Heights over the unit's feet.</summary>
    private const float Head = 72, Middle = 30;

    /// <summary>Seconds in which ice melts, and the glow of a deadly skill fades.</summary>
    private const float FadeTime = 0.3f;

    private readonly SpriteBatch ground = root.layers.flat.Add(new SpriteBatch());
    private readonly Func<Player, SkillEffectInfo.SkillItem[]> getLooks
        = MemorizeTool.Create<Player, SkillEffectInfo.SkillItem[]>(player => player.GetSkillEffect()?.skillItems ?? []);

    public void Clear() => ground.Clear();

    /// <summary>The colour that skills have given to a unit's body.</summary>
    public Color FindBodyColor(Unit unit)
    {
        ref var halos = ref unit.values.halos;
        if (!halos.isEmpty)
            foreach (var item in getLooks(unit.owner))
                if (item.bodyColor != Color.white && halos.Has(item.effectType)) return item.bodyColor;
        return Color.white;
    }

    /// <summary>Shows the effects of skills and cold on a unit. The closer the unit is to freezing to death, the larger the ice around it.</summary>
    /// <param name="feet">The position on the ground below the unit, which may be flying.</param>
    /// <param name="body">The picture of the unit, with the position of its feet.</param>
    public void Show(Unit unit, Vector2 feet, in Quad body, float alpha)
    {
        ref var halos = ref unit.values.halos;
        var frost = float.Clamp(1 - unit.values.blizzardHealth, 0, 1);
        if (halos.isEmpty && frost == 0) return;
        foreach (var item in getLooks(unit.owner))
        {
            var size = halos.Has(item.effectType) ? 1 : item.effectType == SkillEffectInfo.EffectType.Freeze ? frost : 0;
            if (size == 0) continue;
            var strength = item.customColor.a * alpha * float.Min(1, FindTimeLeft(unit, item.effectType) / FadeTime);
            var quad = new Quad
            {
                picture = root.pictures.Get(item.picture), scale = Vector2.one * size, color = item.customColor.WithAlpha(strength), depth = feet.y,
            };
            if (item.offset == SkillEffectInfo.Offset.Bottom) ground.Add(quad with { position = feet });
            else if (item.offset == SkillEffectInfo.Offset.Top)
                root.layers.standing.Add(quad with { position = body.position + new Vector2(0, Head) });
            else root.layers.standing.Add(quad with { position = body.position + new Vector2(0, Middle * size), angle = body.angle });
        }
    }

    /// <summary>Seconds until an effect on a unit ends; <see cref="FadeTime"/> if the end isn't known.</summary>
    private static float FindTimeLeft(Unit unit, SkillEffectInfo.EffectType halo)
    {
        if (halo == unit.values.freezeHaloType && unit.values.freezeTimer > 0) return unit.values.freezeTimer;
        return (unit.marks.Find<UnitsKillAura>() is { } aura && aura.auraType == halo ? aura.FindTimeLeft(unit) : null) ?? FadeTime;
    }
}
