using KX.Engine;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Each unit steps out of a mirror once more, for the player who has cast the skill, and walks where the other came from.</summary>
public sealed class UnitsClone : SkillUnitsModificatorInfoBase, IArisingArmy
{
    /// <summary>Seconds until the doubles march.</summary>
    public float appearDuration = 1;

    // The look of the doubles while they appear, from the first moment at 0 to the last at 1.
    public Curve? scaleAnimation;
    public Curve? alphaAnimation;
    public Curve? xAnimation;
    public Curve? yAnimation;

    ArmyRise IArisingArmy.rise => new(appearDuration, scaleAnimation, alphaAnimation, xAnimation, yAnimation);

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsClone info) : UnitsModificatorBase(info)
    {
        protected override void Apply(Unit unit)
            => FindMirrored(unit.group).AddUnit(unit.values.splineIndex, unit.group.route.spline.length - unit.values.currentDistance);

        /// <summary>The doubles of all who walk the same way go together.</summary>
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
