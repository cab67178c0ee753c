using VL2.Database.CustomRules;
using VL2.Database.EnergySkills;
using static VL2.Database.EnergySkills.SkillDataModificatorBase;
using static VL2.Gameplay.Modules.AI.AISkillAssistant;

namespace VL2.Database;

/// <summary>Creates pieces of gear from the artifacts that players have forged.</summary>
public static class ArtifactGenerator
{
    /// <param name="card">The card that the artifact improves; null if the artifact improves a talent, or if the card no longer exists.</param>
    /// <returns>Null if there is no record for the artifact's slot, or if the card or talent no longer exists.</returns>
    public static ArtifactInfo? GenerateArtifactInfo(this ArtifactGeneratorSettings settings, ForgedArtifact forged, HeroEquipSkillHeader? card,
        HeroTalentSkillHeader? talent = null)
    {
        var proto = Array.Find(settings.artifactInfoProto, proto => proto.slotType == forged.slotType);
        if ((card == null && talent == null) || proto == null) return null;
        var artifact = DataAsset.Instantiate(proto);
        (artifact.clientId, artifact.rarity) = (forged.clientId, forged.rarity);
        artifact.rules = [new ModSkill { skill = card, talent = talent, mods = [CreateUpgrade(forged.upgrade, forged.factor)] }];
        return artifact;
    }

    /// <summary>
    /// The values of a skill, such as its cooldown, that a forged artifact of this type can improve. Weapons are for cards that harm their targets,
    /// shields for all other cards, and amulets for talents.
    /// </summary>
    public static IEnumerable<ForgedUpgradeType> FindUpgrades(SlotSkillInfo skill, ArtifactSlotType slotType)
    {
        if (skill.GetSkillData(heroSkinIndex: 0) is not { } data) return [];
        var fits = slotType == ArtifactSlotType.Amulet || data.affectType == AffectType.Negative == (slotType == ArtifactSlotType.Weapon);
        return fits ? Enum.GetValues<ForgedUpgradeType>().Where(upgrade => CreateUpgrade(upgrade, factor: 1).Read(data) > 0) : [];
    }

    public static SkillDataModificatorBase CreateUpgrade(ForgedUpgradeType upgrade, float factor) => upgrade switch
    {
        ForgedUpgradeType.Cooldown => new SkillCooldown { operation = Operation.Multiply, value = factor },
        ForgedUpgradeType.Duration => new SkillTimeout { operation = Operation.Multiply, value = factor },
        _ => new SkillRange { operation = Operation.Multiply, value = factor },
    };
}

/// <summary>The settings that all forged artifacts share.</summary>
public sealed class ArtifactGeneratorSettings : DatabaseItem<ArtifactGeneratorSettings>
{
    /// <summary>Records with the shape and the picture of forged artifacts, one for each type.</summary>
    public ArtifactInfo[] artifactInfoProto = [];
}
