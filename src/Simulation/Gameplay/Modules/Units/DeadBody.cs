using KX;

namespace VL2.Gameplay.Modules.Units;

/// <summary>The flight of a body from where the unit fell, in the first moments of the time that it lies there.</summary>
public struct DeadBody
{
    public Vector2 moveDeadBodyKillTargetPoint;

    /// <summary>Flights a second; 0 for a body that stays where it is.</summary>
    public float moveDeadBodySpeed;

    /// <summary>The height of the arc.</summary>
    public float killBombMultiplier;

    /// <param name="source">The place from which the body flies away.</param>
    /// <param name="flight">How many times as far as usual it flies.</param>
    internal void Throw(in Unit.Values unit, Vector2 source, SoulEffect effect, float flight, Battle battle)
    {
        var units = battle.parameters.units;
        if (effect == SoulEffect.FireDeath)
            Throw(unit.position, source, flight * unit.killBombRange, units.killBombSpeed, units.killBombMultiplier, battle.random);
        else if (effect != SoulEffect.ElectroShock)
            Throw(unit.position, source, flight * unit.killBulletRange, units.killBulletSpeed, units.killBulletMultiplier, battle.random);
    }

    private void Throw(Vector2 position, Vector2 source, float range, float speed, Vector2 heights, RandomModule random)
    {
        var height = random.GetFloat(heights.x, heights.y);
        if (range <= 0) return;
        moveDeadBodyKillTargetPoint = position + (position - source).normalized * range;
        moveDeadBodySpeed = speed;
        killBombMultiplier = height;
    }
}
