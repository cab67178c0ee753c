using KX.Engine;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>An effect that raises an army from the ground, on the longest route to a building.</summary>
public abstract class RisingArmyInfo : SkillPointModificatorInfoBase, IAppearingArmy, IModifiableValue<SkillAppearDuration>
{
    /// <summary>Seconds until the army marches.</summary>
    public float appearDuration = 1;

    // How the army looks while it rises. In each curve, the time runs from 0 to 1.
    public Curve? scaleAnimation;
    public Curve? alphaAnimation;
    public Curve? xAnimation;
    public Curve? yAnimation;

    RiseAnimation IAppearingArmy.rise => new(appearDuration, scaleAnimation, alphaAnimation, xAnimation, yAnimation);
    float IModifiableValue<SkillAppearDuration>.value { get => appearDuration; set => appearDuration = value; }

    /// <param name="distance">The distance from the building to the first row.</param>
    /// <returns>The army; null if no route leads to the building.</returns>
    protected UnitGroup? Raise(PointInfo target, int count, float distance, Player owner)
    {
        var battle = target.battle;
        if (battle.routes.FindLongest(target, out var direction) is not { } route) return null;
        var group = battle.units.CreateArmy(route, direction, count, route.spline.length - distance, owner);
        group.values.stunDuration = appearDuration;
        group.SetShape(this);
        return group;
    }
}

/// <summary>An effect that creates an army. The army appears gradually, and marches only after that.</summary>
public interface IAppearingArmy
{
    RiseAnimation rise { get; }
}

/// <summary>How an army looks while it appears. In each curve, the time runs from 0 to 1.</summary>
/// <param name="side">How far to the right of its position the army is shown.</param>
/// <param name="height">How far above its position the army is shown.</param>
public readonly record struct RiseAnimation(float duration, Curve? scale, Curve? alpha, Curve? side, Curve? height);
