/*
 * Adds a fixed number of units once, when the skill is used, and records nothing to take back
 * later.
 */
namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Adds units to the building at once.</summary>
public sealed class PointsGiveUnits : SkillPointModificatorInfoBase, IModifiableUnitsCount
{
    public float giveUnits = 30;

    float IModifiableUnitsCount.effectUnitsCount { get => giveUnits; set => giveUnits = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsGiveUnits info) : PointsModificatorBase(info)
    {
        protected override void OnUsed()
        {
            // Each entry in garrisons gets the full number: with 30 and two entries, 60 units in
            // all.
            foreach (var point in garrisons) point.garrison.Add(info.giveUnits);
        }
    }
}
