/*
 * Adds a percentage of the building's recorded lost defenders to its garrison, then clears that
 * record.
 */
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Revives some of the defenders who fell when the building was last attacked.</summary>
public sealed class PointsResurrection : SkillPointModificatorInfoBase, IModifiableUnitsCount
{
    public float restorePercent = 50;

    float IModifiableUnitsCount.effectUnitsCount { get => restorePercent; set => restorePercent = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsResurrection info) : PointsModificatorBase(info)
    {
        protected override void Apply(PointInfo point)
        {
            ref var lost = ref point.fight.values.lostDefenders;
            point.garrison.Add(lost * info.restorePercent / 100);
            // The ref makes this write reach the building's own record, so a second use can't
            // revive the same losses; 30 lost at 50 percent give 15.
            lost = 0;
        }
    }
}
