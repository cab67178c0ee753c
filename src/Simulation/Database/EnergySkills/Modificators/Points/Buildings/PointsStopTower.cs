/*
 * Keeps towers from shooting through a flag alone: the effect changes nothing on the building, so
 * it needs no Undo.
 */
namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Towers don't shoot.</summary>
public sealed class PointsStopTower : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsStopTower info) : PointsModificatorBase(info)
    {
        public override bool isSilencingTower => true;
    }
}
