using VL2.Database;

namespace VL2.Gameplay.Modules.Units;

/// <summary>What skills leave on a unit. It stays when the effect ends.</summary>
public sealed partial class Unit
{
    /// <summary>The unit stands still, and everybody sees it.</summary>
    internal void Freeze(float duration, SkillEffectInfo.EffectType halo)
    {
        ref var values = ref this.values;
        values.invisibleTimer = 0;
        values.freezeTimer = duration;
        values.freezeHaloType = halo;
        values.halos.Add(halo);
    }

    /// <summary>The unit loses its weapon, and all that skills have done to it.</summary>
    /// <param name="attackCoefficient">So hard it still hits.</param>
    public void Disarm(float attackCoefficient)
    {
        ref var values = ref this.values;
        values.isDisarmed = true;
        values.attackCoefficient = attackCoefficient;
        values.speedCoefficient = values.areaSpeedCoefficient = 1;
        values.freezeTimer = values.invisibleTimer = 0;
        values.halos = default;
    }

    /// <summary>The unit turns round and walks back.</summary>
    internal void Reverse()
    {
        var (from, route) = (group, group.route);
        module.FindGroupWithSameRoute(from, route, !from.direction, from.owner).InsertUnit(this);
        values.currentDistance = route.spline.length - values.currentDistance;
    }
}
