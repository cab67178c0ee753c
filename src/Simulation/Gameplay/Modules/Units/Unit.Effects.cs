using VL2.Database.EnergySkills.Modificators;

namespace VL2.Gameplay.Modules.Units;

/// <summary>What skills leave on a unit. It stays when the effect ends.</summary>
public sealed partial class Unit
{
    /// <summary>Another skill moves the unit already, or hides it from all others.</summary>
    public bool isOutOfReach => false;

    public void AddModificator(ModificatorBase effect) { }

    public void RemoveModificator(ModificatorBase effect) { }
}
