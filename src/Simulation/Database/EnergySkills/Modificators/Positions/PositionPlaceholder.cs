using VL2.Database.Skills;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Has no effect of its own. It only shows its look where the skill was cast.</summary>
public sealed class PositionPlaceholder : SkillPlaceHolderModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PositionPlaceholder info) : ModificatorBase(info)
    {
        protected override bool CheckModifiable(List<IModifiable>? targets) => true;
    }
}
