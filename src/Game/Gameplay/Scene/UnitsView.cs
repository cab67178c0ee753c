using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Gameplay.Modules.Units;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.Gameplay.Scene;

/// <summary>Draws all units on their way, between their places of the last two ticks.</summary>
public sealed class UnitsView(GameplayComponent root) : Node
{
    protected override void LateUpdate(float elapsed)
    {
        var land = root.layers.standing;
        land.Clear();
        foreach (var group in root.battle.units.groups)
        {
            var picture = root.pictures.Get(group.owner.race.skinsInfo!.header!.data!.unit!.animatedInfoSource!.animations[0].frames[0].textures[0]);
            var color = group.owner.info.GetPalette()!.flagColor;
            foreach (var unit in group.units)
                if (!unit.values.isDead) land.Add(Stand(unit, picture, color));
        }
    }

    private Quad Stand(Unit unit, Picture picture, Color owner)
    {
        const float scale = 0.7f;
        ref var values = ref unit.values;
        var place = Vector2.Lerp(values.prevPosition, values.position, root.battle.tickProgress);
        return new Quad
        {
            picture = picture,
            position = place + new Vector2(0, picture.size.y / 2 * scale),
            scale = new(values.position.x < values.prevPosition.x ? -scale : scale, scale),
            color = Color.white,
            owner = owner,
            depth = place.y,
        };
    }
}
