using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Gameplay.Modules.Units;
using VL2.UI.Gameplay.Gameplay;
using Network = VL2.Gameplay.Modules.Network;

namespace VL2.Gameplay.Scene.Units;

/// <summary>Draws all units on their way, between their places of the last two ticks, and the bodies of the fallen.</summary>
public sealed class UnitsView(GameplayComponent root) : Node
{
    private readonly Swarm shadows = root.layers.flat.Add(new Swarm());
    private readonly Swarm bodies = root.layers.flat.Add(new Swarm());
    private readonly Picture shadow = root.pictures.Get("effect/shadow");
    private readonly UnitLook?[] looks = new UnitLook?[root.battle.players.allPlayers.Length];

    protected override void LateUpdate(float elapsed)
    {
        shadows.Clear();
        bodies.Clear();
        root.layers.standing.Clear();
        foreach (var group in root.battle.units.groups)
        {
            var owner = group.owner;
            var look = looks[owner.index] ??= new(root.pictures, owner.race.unit, root.battle.parameters.units.unitSize);
            var color = owner.race.GetColors(owner.info).unitColor;
            foreach (var unit in group.units)
                if (unit.values.isDead) Fall(look, color, unit);
                else March(look, color, unit, owner.race.unit.animations!);
        }
    }

    private void March(UnitLook look, Color owner, Unit unit, UnitInfo.Animations movements)
    {
        ref var values = ref unit.values;
        var place = Vector2.Lerp(values.prevPosition, values.position, root.battle.tickProgress);
        var ground = place - new Vector2(0, unit.height);
        var pose = movements.ApplyAnimation(values.animation, values.animationOrientation);
        var alpha = GetAlpha(unit);
        Cast(ground, pose.shadowSize, alpha);
        var body = look.March(values.animationOrientation, values.animation.animationTimer, -values.spawnTickOffsetRandom);
        Stand(root.layers.standing, body, place + new Vector2(pose.offsetX, pose.offsetY), ground.y, owner, alpha);
    }

    /// <summary>Units come out of a building and vanish into one little by little.</summary>
    private static float GetAlpha(Unit unit)
    {
        var (group, road) = (unit.group, unit.group.route.spline);
        var lane = road.subSplines[unit.values.splineIndex];
        return lane.GetAlpha(lane.length * road.GetProgress(unit.values.currentDistance, group.direction));
    }

    /// <summary>A body flies from where the unit fell, lies there for a while and fades.</summary>
    private void Fall(UnitLook look, Color owner, Unit unit)
    {
        ref var values = ref unit.values;
        ref var flight = ref values.deadBody;
        var time = root.battle.GetTickTime(root.battle.tick - values.deadTick) + root.battle.tickProgress * Network.Module.ONE_TICK_TIME;
        var progress = float.Clamp(time * flight.moveDeadBodySpeed, 0, 1);
        var ground = Vector2.Lerp(values.position, flight.moveDeadBodyKillTargetPoint, progress);
        var height = 4 * progress * (1 - progress) * flight.killBombMultiplier;
        var alpha = float.Clamp(values.invisibleTimer, 0, 1);
        Cast(ground, 1, alpha);
        Stand(bodies, look.Fall(time, flight.moveDeadBodyKillTargetPoint.x > values.position.x), ground + new Vector2(0, height), ground.y, owner, alpha);
    }

    private static void Stand(Swarm land, in Quad body, Vector2 feet, float depth, Color owner, float alpha)
        => land.Add(body with { position = feet + body.position, depth = depth, owner = owner, color = Color.white.WithAlpha(alpha) });

    private void Cast(Vector2 ground, float size, float alpha)
        => shadows.Add(new Quad { picture = shadow, position = ground, scale = new(size, size), color = Color.white.WithAlpha(alpha) });
}
