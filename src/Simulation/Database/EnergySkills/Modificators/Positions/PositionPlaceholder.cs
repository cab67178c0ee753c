using VL2.Database.Skills;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Does nothing by itself, and only serves to show visual effects at the place of the cast.</summary>
public sealed class PositionPlaceholder : SkillPlaceHolderModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PositionPlaceholder info) : ModificatorBase(info)
    {
        protected override bool CheckModifiable(List<IModifiable>? targets) => true;
    }
}
