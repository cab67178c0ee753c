using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Gameplay.Modules.Units;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.Gameplay.Scene.Units;

/// <summary>What skills have done to a unit shows at its feet, over its head or around it.</summary>
internal sealed class UnitHalos(GameplayComponent root)
{
    /// <summary>Over its feet.</summary>
    private const float Head = 72, Middle = 30;

    private readonly Swarm ground = root.layers.flat.Add(new Swarm());

    public void Clear() => ground.Clear();

    /// <param name="feet">The place on the ground over which it walks or flies.</param>
    public void Show(Unit unit, Vector2 feet, Vector2 place, float alpha)
    {
        ref var halos = ref unit.values.halos;
        if (halos.isEmpty || unit.owner.race.skillEffect?.skillItems is not { } items) return;
        foreach (var item in items)
        {
            if (!halos.Has(item.effectType)) continue;
            var quad = new Quad { picture = root.pictures.Get(item.picture), scale = Vector2.one, color = item.customColor.WithAlpha(item.customColor.a * alpha), depth = feet.y };
            if (item.offset == SkillEffectInfo.Offset.Bottom) ground.Add(quad with { position = feet });
            else root.layers.standing.Add(quad with { position = place + new Vector2(0, item.offset == SkillEffectInfo.Offset.Top ? Head : Middle) });
        }
    }
}
