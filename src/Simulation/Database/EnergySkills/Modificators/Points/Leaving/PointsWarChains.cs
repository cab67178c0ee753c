using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>No units can leave the building, not even the rest of a group that is already leaving.</summary>
public sealed class PointsWarChains : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsWarChains info) : PointsModificatorBase(info)
    {
        public override bool isLocking => true;

        protected override void Apply(PointInfo point)
        {
            foreach (var group in battle.units.groups)
                if (group.fromPoint == point) group.rows.Close();
        }
    }
}
