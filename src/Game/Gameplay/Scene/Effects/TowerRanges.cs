using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Views;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>Marks the edge of each tower's range with moving lights in the owner's colour.</summary>
public sealed class TowerRanges : Node
{
    /// <summary>How fast a range grows or shrinks to its new size, as a multiple of the difference per second.</summary>
    private const float Growth = 6;
    private const float Covered = 0.7f, CoveredByEqual = 0.4f;

    private readonly GameplayComponent root;
    private readonly SpriteBatch lights;
    private readonly Picture light;
    private readonly BattleParametersInfo.Visual looks;

    /// <summary>The displayed radii of each building's range.</summary>
    private readonly Vector2[] radii;
    private float time;

    public TowerRanges(GameplayComponent root)
    {
        this.root = root;
        lights = Add(new SpriteBatch());
        light = root.pictures.Get("effect/range");
        looks = root.battle.parameters.visual;
        radii = new Vector2[root.points.Count];
    }

    protected override void LateUpdate(float elapsed)
    {
        time += elapsed;
        lights.Clear();
        if (root.battle.status == Battle.Status.WaitingForGameStart) return;
        foreach (var point in root.battle.gameplay.points)
        {
            ref var radius = ref radii[point.index];
            var wanted = point.type == PointInfo.Type.Tower ? point.towerModule.range.radius : Vector2.zero;
            radius = Vector2.Lerp(radius, wanted, float.Min(1, elapsed * Growth));
            if (radius.x > 1) Draw(point, radius);
        }
    }

    private void Draw(PointInfo tower, Vector2 radius)
    {
        var level = int.Clamp(tower.level, 1, looks.towerLevels.Length);
        var style = looks.towerLevels[level - 1];
        var groupSize = level == 1 ? Vector2.zero : style.elementRadius;
        var color = tower.owner.race.GetColors(tower.owner.info).rangesColor;
        for (var i = 0; i < style.count; i++)
        {
            var position = Geometry.ArrangeByEllipse(tower.position, i, style.count, 360, radius.x, radius.y, 360 * time / style.speed);
            if (!root.perception.IsVisible(position)) continue;
            var quad = new Quad { picture = light, scale = Vector2.one, color = color.WithAlpha(FindAlpha(tower, position)) };
            for (var j = 0; j < level; j++)
            {
                quad.position = Geometry.ArrangeByEllipse(position, j, level, 360, groupSize.x, groupSize.y, 360 * time / style.elementsSpeed);
                lights.Add(quad);
            }
        }
    }

    /// <summary>The opacity of a light. It depends on the displayed radii, because calculating the real ones for every light would be slow.</summary>
    private float FindAlpha(PointInfo tower, Vector2 position)
    {
        foreach (var other in root.battle.gameplay.points)
            if (other != tower && other.owner == tower.owner && other.type == PointInfo.Type.Tower
                && new Ellipse(other.position, radii[other.index]).Contains(position))
                return other.level == tower.level ? CoveredByEqual : Covered;
        return 1;
    }
}
