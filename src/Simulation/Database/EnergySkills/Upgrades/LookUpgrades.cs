using VL2.Database.Skills;
using Looks = VL2.Database.EnergySkills.Modificators.SkillModificatorInfoBase.VisualEffects;

namespace VL2.Database.EnergySkills;

// What upgrades can change about how a skill looks.

public sealed class SkillMouseRangeVisualEffect()
    : SkillDataModificatorSetting<VisualEffectsInfo, SkillVisualEffect?>((looks, value) => looks.mouseCursorEffect = value)
{
    public override bool isLook => true;
}

public sealed class SkillMouseEveryObjectVisualEffect()
    : SkillDataModificatorSetting<VisualEffectsInfo, SkillVisualEffect?>((looks, value) => looks.onHilightEveryObjectEffect = value)
{
    public override bool isLook => true;
}

/// <summary>Other looks for effects. Each replaces the one that the same people see, as far as it names any.</summary>
public sealed class SkillActiveVisualEffect : SkillPartModificator<Looks>
{
    public Looks[] visualEffects = [];

    public override bool isLook => true;

    protected override void Change(Looks part)
    {
        if (Array.Find(visualEffects, looks => looks.visibleFilter == part.visibleFilter) is not { } own) return;
        part.rangeEffect = own.rangeEffect ?? part.rangeEffect;
        part.everyObjectEffect = own.everyObjectEffect ?? part.everyObjectEffect;
        part.everyObjectRangeEffect = own.everyObjectRangeEffect ?? part.everyObjectRangeEffect;
        part.armyEffect = own.armyEffect ?? part.armyEffect;
        part.skillObjectEffect = own.skillObjectEffect ?? part.skillObjectEffect;
        part.hudEffect = own.hudEffect ?? part.hudEffect;
    }
}
