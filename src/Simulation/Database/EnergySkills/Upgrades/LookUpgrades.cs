using VL2.Database.Skills;
using Looks = VL2.Database.EnergySkills.Modificators.SkillModificatorInfoBase.VisualEffects;

namespace VL2.Database.EnergySkills;

// Other looks in the place of those that a skill has. Where there is nothing to see, nothing comes.

public sealed class SkillMouseRangeVisualEffect() : SkillDataModificatorSetting<VisualEffectsInfo, SkillVisualEffect>(
    (looks, value) => looks.mouseCursorEffect = looks.mouseCursorEffect == null ? null : value);

public sealed class SkillMouseEveryObjectVisualEffect() : SkillDataModificatorSetting<VisualEffectsInfo, SkillVisualEffect>(
    (looks, value) => looks.onHilightEveryObjectEffect = looks.onHilightEveryObjectEffect == null ? null : value);

public sealed class SkillActiveRangeVisualEffect() : SkillDataModificatorSetting<Looks, SkillVisualEffect>(
    (looks, value) => looks.rangeEffect = looks.rangeEffect == null ? null : value);

public sealed class SkillActiveEveryObjectVisualEffect() : SkillDataModificatorSetting<Looks, SkillVisualEffect>(
    (looks, value) => looks.everyObjectEffect = looks.everyObjectEffect == null ? null : value);
