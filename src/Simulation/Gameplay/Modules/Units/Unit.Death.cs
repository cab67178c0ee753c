using KX;

namespace VL2.Gameplay.Modules.Units;

public sealed partial class Unit
{
    /// <summary>So long a body lies where it fell.</summary>
    private const float BodyTime = 10;

    /// <summary>However a unit dies, it dies here.</summary>
    /// <param name="killSourcePoint">The body flies away from here.</param>
    /// <returns>False when it was dead already.</returns>
    public bool Kill(PlayerStatistic.Key reason, Vector2 killSourcePoint, SoulEffect effect = SoulEffect.None, bool noSoul = false)
    {
        ref var values = ref this.values;
        if (values.isDead) return false;
        var owner = this.owner;
        if (!noSoul) ReleaseSoul(owner, effect);
        values.targeted = false;
        values.hold = default;
        values.isDead = true;
        values.deadTick = (int)battle.tick;
        values.invisibleTimer = BodyTime;
        group.values.deadCount++;
        battle.view.PlaySound(owner.race.audioUnitDeath, owner, values.position);
        if (effect == SoulEffect.None) WarnOthers();
        ThrowBody(killSourcePoint, effect);
        if (!group.isFake) CountLoss(owner, reason);
        return true;
    }

    /// <summary>An illusion dies like everybody else, but nobody has lost anything by it.</summary>
    private static void CountLoss(Player owner, PlayerStatistic.Key reason)
    {
        owner.values.kills++;
        if (owner.info.isNeutral) return;
        owner.stats.Add(reason, 1);
        owner.energy.OnUnitLost(1, reason, true);
        owner.army.SubtractUnits(1);
    }

    /// <summary>The soul flies to the graveyard, if the map has one that takes it. Otherwise, as with illusions, it is only to be seen.</summary>
    private void ReleaseSoul(Player owner, SoulEffect effect)
    {
        if (group.isFake || battle.gameplay.graveyard?.graveyardModule.RegisterSpaceAreaSoul(values.position, owner, effect) != true)
            battle.view.OnUnitKilled(this, effect);
    }

    /// <summary>Its comrades creep past the place for a while.</summary>
    private void WarnOthers()
    {
        ref var group = ref this.group.values;
        group.lastFirePosition = values.position;
        group.lastOnFireTimer = battle.parameters.units.lastFireTimer;
    }

    private void ThrowBody(Vector2 killSourcePoint, SoulEffect effect)
    {
        ref var values = ref this.values;
        var units = battle.parameters.units;
        if (effect == SoulEffect.FireDeath)
            ThrowBody(killSourcePoint, values.killBombRange, units.killBombSpeed, units.killBombMultiplier);
        if (effect == SoulEffect.None)
            ThrowBody(killSourcePoint, values.killBulletRange, units.killBulletSpeed, units.killBulletMultiplier);
    }

    private void ThrowBody(Vector2 source, float range, float speed, Vector2 heights)
    {
        var height = battle.random.GetFloat(heights.x, heights.y);
        if (range <= 0) return;
        ref var values = ref this.values;
        values.deadBody = new()
        {
            moveDeadBodyKillTargetPoint = values.position + (values.position - source).normalized * range,
            moveDeadBodySpeed = speed,
            killBombMultiplier = height,
        };
    }
}
