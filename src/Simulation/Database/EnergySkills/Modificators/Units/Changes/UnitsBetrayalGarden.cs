using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units change to the caster's side while they are in the area.</summary>
public sealed class UnitsBetrayalGarden : SkillUnitsModificatorInfoBase, IUnitMarker, IModifiableEffectProportion
{
    /// <summary>The share of the units that stay with the caster for good, from 0 to 1.</summary>
    public float stayingShare;

    float IModifiableEffectProportion.effectProportion { get => stayingShare; set => stayingShare = value; }

    /// <summary>The mark stays when another skill dispels the unit, since it stores the unit's original owner.</summary>
    bool IUnitMarker.isIndelible => true;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsBetrayalGarden info) : UnitsModificatorBase(info)
    {
        protected override bool actsOnArea => true;

        protected override void Apply(Unit unit, float deltaTime)
        {
            if (unit.owner == owner) return;
            var origin = TakeOrigin(unit);
            unit.marks.Add(this).number = origin;
            battle.skills.units.Remember(this, unit.id);
            unit.SetOwner(owner);
        }

        protected override void OnTick(float deltaTime)
        {
            base.OnTick(deltaTime);
            if (skillElement.element.filter is not SkillUnitsFilter area) return;
            foreach (var unit in FindTaken())
                if (area.IsInRange(skillElement.cast, unit)) unit.values.halos.AddNear(info.auraType);
                else GiveBack(unit);
        }

        protected override void OnDeactivate()
        {
            foreach (var unit in FindTaken()) GiveBack(unit);
        }

        /// <summary>Returns the index of the player to whom the unit must return, and removes the mark of any other garden.</summary>
        private static int TakeOrigin(Unit unit)
        {
            if (unit.marks.Find<UnitsBetrayalGarden>() is not { } other) return unit.owner.index;
            var mark = unit.marks.Get(other);
            unit.marks.Remove(other);
            return mark.caster == unit.owner.index ? mark.number : unit.owner.index;
        }

        /// <summary>The units that the effect still has to give back.</summary>
        private IEnumerable<Unit> FindTaken() => battle.skills.units.GetUnitsOf(this)
            .Where(unit => unit.owner == owner && unit.marks.Has(info) && unit.marks.Get(info).use == values.uniqueId);

        private void GiveBack(Unit unit)
        {
            var origin = battle.players.GetByIndex(unit.marks.Get(info).number)!;
            unit.marks.Remove(info);
            if (battle.random.GetBool(info.stayingShare)) return;
            unit.values.invisibleTimer = 0;
            unit.SetOwner(origin.values.dead ? battle.players.neutral : origin);
        }
    }
}
