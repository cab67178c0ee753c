using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Part of a garrison goes over to whoever has cast it, at least one.</summary>
public sealed class PointsDefector : SkillPointModificatorInfoBase
{
    public float defectorsPercent = 20;

    /// <summary>Whose buildings they run to.</summary>
    public PlayersModule.PlayersFilter runToFilter = PlayersModule.PlayersFilter.Me;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsDefector info) : PointsModificatorBase(info)
    {
        protected override void Apply(PointInfo point)
            => Runaways.Defect(point, (int)(point.garrison.value * info.defectorsPercent / 100), owner, info.runToFilter);
    }
}
