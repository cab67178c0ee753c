using VL2.Database.Input;
using VL2.Database.Skills;
using Looks = VL2.Database.EnergySkills.Modificators.SkillModificatorInfoBase.VisualEffects;

namespace VL2.Database.EnergySkills;

// Upgrades of a skill's look.

public sealed class SkillMouseRangeVisualEffect : SkillPartModificator<VisualEffectsInfo>
{
    public SkillVisualEffect? value;

    /// <summary>The input devices for which the effect is shown.</summary>
    public InputSource inputMask = InputSource.Any;

    public override bool isLook => true;

    protected override void Change(VisualEffectsInfo part) => (part.mouseCursorEffect, part.mouseCursorInputMask) = (value, inputMask);
}

public sealed class SkillMouseEveryObjectVisualEffect : SkillPartModificator<VisualEffectsInfo>
{
    public SkillVisualEffect? value;

    /// <summary>The input devices for which the effect is shown.</summary>
    public InputSource inputMask = InputSource.Any;

    public override bool isLook => true;

    protected override void Change(VisualEffectsInfo part)
        => (part.onHilightEveryObjectEffect, part.everyObjectHighlightInputMask) = (value, inputMask);
}

/// <summary>
/// Replaces looks of a skill's effects. Each entry replaces the looks that are meant for the same viewers, except where its own values are null.
/// </summary>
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
        part.movingEffect = own.movingEffect ?? part.movingEffect;
        part.countEffect = own.countEffect ?? part.countEffect;
        if (own.spanEffects.Length > 0) part.spanEffects = own.spanEffects;
        part.hudEffect = own.hudEffect ?? part.hudEffect;
    }
}
