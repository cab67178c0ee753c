using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// Units lie down where they are, and enemies can't see them. They get up when other units come near, when the skill ends, or when their player has
/// no other units.
/// </summary>
public sealed class UnitsDeposit : SkillUnitsModificatorInfoBase, IModifiableEffectProportion
{
    /// <summary>The freeze time of units that lie down, so that they never get up by themselves.</summary>
    private const float Endless = float.MaxValue;

    /// <summary>Seconds between two checks whether other units are near.</summary>
    private const float LookPeriod = 0.2f;

    /// <summary>The horizontal radius of the area that each unit watches.</summary>
    public float detectorDistance = 30;

    /// <summary>The owners of the units that make a lying unit get up, relative to its owner.</summary>
    public PlayersModule.PlayersFilter detectedOwner;

    /// <summary>Seconds after lying down in which the units don't watch their surroundings.</summary>
    public float timeoutTillEnableDetector;

    /// <summary>Seconds in which the units become visible again.</summary>
    public float fadeinDuration = 1;

    /// <summary>The chance, from 0 to 1, that a new unit appears behind a unit and lies down, too.</summary>
    public float chanceToCloneUnit;

    float IModifiableEffectProportion.effectProportion { get => chanceToCloneUnit; set => chanceToCloneUnit = value; }

    public override ModificatorBase Create() => new Modificator(this);

    private static bool IsLying(Unit unit) => unit.values.freezeTimer == Endless;

    public sealed class Modificator(UnitsDeposit info) : UnitsModificatorBase(info)
    {
        /// <summary>Seconds until the next check whether other units are near.</summary>
        private ref float timer => ref Memory<float>();

        protected override void OnUsed() => timer = info.timeoutTillEnableDetector;

        protected override void Apply(Unit unit)
        {
            unit.MoveToCloneGroup();
            LieDown(unit);
            if (!battle.random.GetBool(info.chanceToCloneUnit)) return;
            ref var values = ref unit.values;
            LieDown(unit.group.AddUnit(values.splineIndex, values.currentDistance - unit.group.values.rowsOffset / 2));
        }

        protected override void OnTick(float deltaTime)
        {
            timer -= deltaTime;
            if (owner.values.army.needUnfreezeAllClones)
            {
                skillElement.Deactivate(this);
                return;
            }
            if (timer > 0) return;
            timer += LookPeriod;
            var areAllUp = true;
            foreach (var unit in battle.skills.units.GetUnitsOf(this))
                if (!IsLying(unit)) continue;
                else if (HasCompany(unit)) GetUp(unit);
                else areAllUp = false;
            if (areAllUp) skillElement.Deactivate(this);
        }

        protected override void OnDeactivate()
        {
            foreach (var unit in battle.skills.units.GetUnitsOf(this))
                if (IsLying(unit)) GetUp(unit);
        }

        private void LieDown(Unit unit)
        {
            unit.Freeze(Endless, info.auraType);
            unit.visibility.Hide(Endless, info.fadeinDuration);
            battle.skills.units.Remember(this, unit.id);
        }

        /// <summary>Whether other units are near. Units of the same army and lying units don't count.</summary>
        private bool HasCompany(Unit unit)
        {
            foreach (var other in new UnitsAround(unit.owner, info.detectedOwner, unit.position, info.detectorDistance))
                if (!IsOfSameArmy(unit.group, other.group) && !IsLying(other)) return true;
            return false;
        }

        private static bool IsOfSameArmy(UnitGroup one, UnitGroup other)
            => (one.owner, one.route, one.direction) == (other.owner, other.route, other.direction);

        private void GetUp(Unit unit)
        {
            unit.values.freezeTimer = 0;
            unit.values.halos.Remove(info.auraType);
            unit.visibility.Hide(info.fadeinDuration, info.fadeinDuration);
        }
    }
}
