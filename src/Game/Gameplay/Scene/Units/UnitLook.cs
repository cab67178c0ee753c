using KX;
using Stage.Drawing;
using VL2.Database;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Units;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.Gameplay.Scene.Units;

/// <summary>What the units of a group have in common when they are drawn.</summary>
internal readonly struct UnitLook(GameplayComponent root, UnitGroup group)
{
    private readonly Picture picture = root.pictures.Get(group.owner.race.unit.animatedInfoSource!.animations[0].frames[0].textures[0]);
    private readonly Color owner = group.owner.info.GetPalette()!.flagColor;
    private readonly Spline road = group.route.spline;
    private readonly bool direction = group.direction;
    private readonly float size = root.battle.parameters.units.unitSize;

    public UnitInfo.Animations movements { get; } = group.owner.race.unit.animations!;

    /// <summary>Units come out of a building and vanish into one little by little.</summary>
    public float GetAlpha(in Unit.Values unit)
    {
        var lane = road.subSplines[unit.splineIndex];
        return lane.GetAlpha(lane.length * road.GetProgress(unit.currentDistance, direction));
    }

    /// <param name="ground">How near to the viewer it stands.</param>
    public Quad Stand(Vector2 feet, float ground, int orientation, float alpha)
    {
        var scale = size / picture.size.y;
        return new Quad
        {
            picture = picture,
            position = feet + new Vector2(0, size * 0.4f),
            scale = new(orientation > 4 ? -scale : scale, scale),
            color = Color.white.WithAlpha(alpha),
            owner = owner,
            depth = ground,
        };
    }
}
