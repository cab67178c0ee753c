using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules;

/// <summary>The units that effects of skills remember, to do something to them later.</summary>
internal sealed class EffectUnits(Battle battle)
{
    public void Remember(ModificatorBase effect, UnitId unit)
    {
        var units = battle.currentState.effectUnits;
        units[units.Add(ref effect.values.units)] = unit;
    }

    /// <summary>The units that an effect remembers, as far as they are still there.</summary>
    public List<Unit> GetUnitsOf(ModificatorBase effect)
    {
        List<Unit> found = [];
        foreach (var slot in battle.currentState.effectUnits.In(effect.values.units))
            if (battle.units.GetUnitById(battle.currentState.effectUnits[slot]) is { values.isDead: false } unit) found.Add(unit);
        return found;
    }

    public void Forget(ModificatorBase effect)
    {
        var units = battle.currentState.effectUnits;
        foreach (var slot in units.In(effect.values.units)) units.Remove(ref effect.values.units, slot);
    }
}
