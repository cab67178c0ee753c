using KX;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Database.Skills;

/// <summary>Whom a skill can act on: a player, a building or a unit.</summary>
public interface IModifiable
{
    Vector2 position { get; }

    void AddModificator(ModificatorBase effect);

    void RemoveModificator(ModificatorBase effect);
}
