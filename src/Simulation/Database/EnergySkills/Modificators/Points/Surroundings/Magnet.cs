using KX;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>How fast units are pulled into a building. All speeds are in map units per second.</summary>
public sealed class Magnet
{
    public float startVelocity;
    public float acceleration = 500;

    // The minimum and the maximum speed; 0 or less for no limit.
    public float minVelocity = -1;
    public float maxVelocity = -1;

    /// <summary>The distance that a unit has covered after some seconds.</summary>
    public float GetWay(float time)
    {
        var limit = maxVelocity > 0 ? maxVelocity : float.MaxValue;
        var start = float.Min(float.Max(startVelocity, minVelocity), limit);
        if (start <= 0 && acceleration <= 0) return float.PositiveInfinity; // a unit that can't move arrives at once, instead of never
        var speeding = start + acceleration * time <= limit ? time : (limit - start) / acceleration;
        return speeding * (start + acceleration * speeding / 2) + (time - speeding) * limit;
    }

    /// <summary>Pulls all units that the filter finds into a building.</summary>
    internal static void PullAll<T>(T effect, SkillUnitsFilter around, in SkillCast cast, PointInfo target)
        where T : SkillModificatorInfoBase, IMagnetHolder
    {
        foreach (var unit in around.FindUnits(cast with { position = target.position })) unit.hold.Pull(effect, target);
    }
}

/// <summary>An effect that pulls units off their route, straight into a building, with <see cref="MovementOverride.Pull"/>.</summary>
public interface IMagnetHolder : IUnitController
{
    Magnet magnet { get; }

    float IUnitController.HandleUnit(Unit unit, float speed, float deltaTime)
    {
        unit.values.hold.timer += deltaTime;
        return 0;
    }

    Vector2 IUnitController.GetPosition(Unit unit, Vector2 onWay)
    {
        var (target, way) = (unit.hold.pulledTo!.position, magnet.GetWay(unit.values.hold.timer));
        var distance = Vector2.Distance(onWay, target);
        return way < distance ? Vector2.Lerp(onWay, target, way / distance) : target;
    }

    PointInfo? IUnitController.FindArrival(Unit unit) => unit.position == unit.hold.pulledTo!.position ? unit.hold.pulledTo : null;
}
