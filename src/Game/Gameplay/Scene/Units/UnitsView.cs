using KX;
using Stage.Drawing;
using Stage.Scene;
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

    protected override void LateUpdate(float elapsed)
    {
        shadows.Clear();
        bodies.Clear();
        root.layers.standing.Clear();
        foreach (var group in root.battle.units.groups)
        {
            var look = new UnitLook(root, group);
            foreach (var unit in group.units)
                if (unit.values.isDead) Fall(look, unit);
                else March(look, unit);
        }
    }

    private void March(in UnitLook look, Unit unit)
    {
        ref var values = ref unit.values;
        var place = Vector2.Lerp(values.prevPosition, values.position, root.battle.tickProgress);
        var ground = place - new Vector2(0, unit.height);
        var pose = look.movements.ApplyAnimation(values.animation, values.animationOrientation);
        var alpha = look.GetAlpha(values);
        Cast(ground, pose.shadowSize, alpha);
        root.layers.standing.Add(look.Stand(place + new Vector2(pose.offsetX, pose.offsetY), ground.y, values.animationOrientation, alpha));
    }

    /// <summary>A body flies from where the unit fell, lies there for a while and fades.</summary>
    private void Fall(in UnitLook look, Unit unit)
    {
        ref var values = ref unit.values;
        ref var flight = ref values.deadBody;
        var time = root.battle.GetTickTime(root.battle.tick - values.deadTick) + root.battle.tickProgress * Network.Module.ONE_TICK_TIME;
        var progress = float.Clamp(time * flight.moveDeadBodySpeed, 0, 1);
        var ground = Vector2.Lerp(values.position, flight.moveDeadBodyKillTargetPoint, progress);
        var height = 4 * progress * (1 - progress) * flight.killBombMultiplier;
        var alpha = float.Clamp(values.invisibleTimer, 0, 1);
        if (progress is > 0 and < 1) Cast(ground, 1, alpha);
        var body = look.Stand(ground + new Vector2(0, height), ground.y, values.animationOrientation, alpha);
        bodies.Add(body with { angle = 90 * MathF.Sign(body.scale.x) * progress });
    }

    private void Cast(Vector2 ground, float size, float alpha)
        => shadows.Add(new Quad { picture = shadow, position = ground, scale = new(size, size), color = Color.white.WithAlpha(alpha) });
}
