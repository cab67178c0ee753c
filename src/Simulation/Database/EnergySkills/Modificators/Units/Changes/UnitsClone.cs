using KX.Engine;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Creates a copy of each unit for the player who has cast the skill. The copies march in the opposite direction.</summary>
public sealed class UnitsClone : SkillUnitsModificatorInfoBase, IAppearingArmy
{
    /// <summary>Seconds until the copies march.</summary>
    public float appearDuration = 1;

    // How the copies look while they appear. In each curve, the time runs from 0 to 1.
    public Curve? scaleAnimation;
    public Curve? alphaAnimation;
    public Curve? xAnimation;
    public Curve? yAnimation;

    RiseAnimation IAppearingArmy.rise => new(appearDuration, scaleAnimation, alphaAnimation, xAnimation, yAnimation);

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsClone info) : UnitsModificatorBase(info)
    {
        protected override void Apply(Unit unit)
            => FindMirrored(unit.group).AddUnit(unit.values.splineIndex, unit.group.route.spline.length - unit.values.currentDistance);

        /// <summary>Finds or creates the group for the copies of an army. Armies with the same route and direction share a group.</summary>
        private UnitGroup FindMirrored(UnitGroup army)
        {
            foreach (var group in battle.units.groups)
                if (group.shape == info && group.values.stunDuration == info.appearDuration && group.owner == owner
                    && group.route == army.route && group.direction != army.direction) return group;
            var mirrored = battle.units.CreateArmy(army.route, !army.direction, 0, 0, owner);
            mirrored.values.stunDuration = info.appearDuration;
            mirrored.SetShape(info);
            return mirrored;
        }
    }
}
