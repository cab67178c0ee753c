using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Buildings freeze for as long as the skill lasts. One without an end freezes nothing.</summary>
public sealed class PointsDisable : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsDisable info) : PointsModificatorBase(info)
    {
        public override bool Use() => skillElement.element.timeout > 0 && base.Use();

        protected override void Apply(PointInfo point) => point.standstill.FreezeByModificator(skillElement.element.timeout);
    }
}
