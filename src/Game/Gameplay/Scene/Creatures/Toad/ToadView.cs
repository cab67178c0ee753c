using KX;
using Stage.Particles;
using Stage.Scene;
using VL2.Views.Creatures;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>The toad, its tongue, and how fat it has become.</summary>
public sealed class ToadView : Node
{
    /// <summary>From here on it follows soldiers with its eyes.</summary>
    private const float Sight = 620;

    private static readonly Spray splashes = new("creature/toad/slime")
    {
        maximum = 80, life = (0.7f, 1.3f), speed = (200, 620), direction = (15, 165), scale = (0.8f, 1.8f), angle = (0, 360), spin = (-300, 300),
        gravity = new(0, -1000), colorOverLife = new(new(0.7f, Color.white), new(1, Color.clear)),
    };

    private readonly GameplayComponent root;
    private readonly Modules.Environment.Toad toad;
    private readonly ToadFigure figure;
    private readonly ToadTongue tongue;
    private readonly Emitter splash;
    private Happening lastCatch, lastBurst;

    public ToadView(GameplayComponent root, Modules.Environment.Toad toad)
    {
        (this.root, this.toad) = (root, toad);
        (position, depth) = (toad.config.position, toad.config.position.y);
        figure = Add(new ToadFigure(root.pictures, toad.config.idleSwitchPeriod));
        figure.onCroak += () => root.PlaySound("creature/toad-croak", null, position);
        tongue = root.layers.above.Add(new ToadTongue(root));
        root.layers.flat.Add(new ToadReach(root));
        splash = root.layers.above.Add(new Emitter(splashes));
    }

    protected override void Update(float elapsed)
    {
        var (battle, values) = (root.battle, toad.values);
        var isBursting = values.explodeDelayTimer > 0;
        figure.fatness = isBursting ? 1.25f : (float)values.unitsCount / int.Max(toad.config.maxUnits, 1);
        figure.isTrembling = isBursting;
        figure.isDizzy = values.explodeTimer > 0 && !isBursting;
        if (lastCatch.IsNew(battle, values.catchTick))
        {
            figure.Swallow();
            root.PlaySound("creature/toad-gulp", null, position);
        }
        if (lastBurst.IsNew(battle, values.explodeTick)) Burst();
        Attack(values);
    }

    private void Attack(in Modules.Environment.Toad.Values values)
    {
        var progress = toad.GetTongueProgress(root.battle.clock.timeSinceTick);
        var isOut = progress > 0 && root.perception.IsVisible(values.targetPosition);
        figure.isOpen = isOut;
        figure.LookAt(isOut ? values.targetPosition - position : FindPrey());
        tongue.Show(position + figure.mouth, values.targetPosition, isOut ? progress : 0, hasSomebody: values.targetId.unitId == 0,
            values.lastCaught);
    }

    private void Burst()
    {
        figure.Burst();
        splash.Emit(60, position + figure.mouth);
        root.buildingEffects.Change(position);
        root.PlaySound("creature/toad-burst", null, position);
    }

    /// <summary>Who comes nearest, seen from the toad.</summary>
    private Vector2 FindPrey()
    {
        var nearest = new Vector2(0, -Sight);
        foreach (var group in root.battle.units.groups)
            foreach (var unit in group.units)
            {
                var way = unit.position - position;
                if (!unit.values.isDead && way.magnitude < nearest.magnitude && root.perception.IsVisible(unit)) nearest = way;
                break; // the others are beside the first
            }
        return nearest;
    }
}
