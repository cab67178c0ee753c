using KX.Content;
using VL2.Database.Camera;
using VL2.Database.EnergySkills.Conditions;

namespace VL2.Database.EnergySkills;

// Upgrades of the skill as a whole.

public sealed class SkillCooldown()
    : SkillDataModificatorSimple<SkillData>((skill, change) => skill.cooldown = change(skill.cooldown));

public sealed class SkillCooldownInitial()
    : SkillDataModificatorSimple<SkillData>((skill, change) => skill.initialCooldown = change(skill.initialCooldown));

/// <summary>Changes the duration of the parts that the player pays for.</summary>
public sealed class SkillTimeout() : SkillDataModificatorSimple<SkillDataElement>((element, change) =>
{
    if (!element.isSpendsEnergy) return;
    foreach (var condition in element.deactivateConditionsInfo)
        if (condition is SkillModificatorConditionTimeout timeout) timeout.time = change(timeout.time);
});

public sealed class SkillCameraShakePattern() : SkillDataModificatorSetting<SkillDataElement, CameraShakeInfo?>((element, value) =>
{
    if (element.isSpendsEnergy) element.cameraShakePattern = value;
})
{
    public override bool isLook => true;
}

/// <summary>Replaces sounds. Null keeps a sound, and an empty name silences it.</summary>
public sealed class SkillSfx : SkillPartModificator<SkillData>
{
    public SoundId? sfxOnUse;
    public SoundId? sfxOnLoop;
    public SoundId? sfxOnEnd;

    public override bool isLook => true;

    protected override void Change(SkillData part)
        => (part.sfxOnUse, part.sfxOnLoop, part.sfxOnEnd) = (sfxOnUse ?? part.sfxOnUse, sfxOnLoop ?? part.sfxOnLoop, sfxOnEnd ?? part.sfxOnEnd);
}
