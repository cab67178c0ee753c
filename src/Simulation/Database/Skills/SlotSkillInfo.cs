using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Database;

/// <summary>A skill at one of its levels, or one of the other forms of a talent.</summary>
public sealed class SlotSkillInfo : DatabaseServerMonoItem<SlotSkillInfo>
{
    /// <summary>Stands for no skin: everything that belongs to one particular skin is left out.</summary>
    public const int NoSkin = -1;

    public SkillDescriptionInfo? skillDescription;

    /// <summary>Effects that replace the skill's effects of the same class.</summary>
    public SkillModificatorInfoBase[] replaceModificators = [];

    /// <summary>The improvements of this level.</summary>
    public SkillDataModificatorBase[] mods = [];

    /// <summary>The abilities that earlier levels have added.</summary>
    public SkillNews[] learned { get; internal set; } = [];

    /// <summary>The abilities that this level and earlier ones have added.</summary>
    public IEnumerable<SkillNews> news => learned.Concat(mods.OfType<SkillNews>());

    /// <summary>The upgrades of the skill at this level, in the order in which they are applied.</summary>
    public SkillDataModificatorBase[] upgrades => [.. mods.Where(upgrade => upgrade is not SkillNews), .. news];

    /// <summary>
    /// The skill at this level; null if the card has no skill. The result can be a shared record, so callers must use <see cref="SkillData.Copy"/>
    /// before they change it.
    /// </summary>
    /// <param name="heroSkinIndex">
    /// The index of the hero's skin, which can change the look and sound of the skill. The simulation uses <see cref="NoSkin"/>, so that skins never
    /// influence a match.
    /// </param>
    /// <param name="ownUpgrades">Additional upgrades from the player's special rules.</param>
    public SkillData? GetSkillData(int heroSkinIndex, IReadOnlyList<SkillDataModificatorBase>? ownUpgrades = null)
    {
        if (skillDescription?.GetSkillResource(heroSkinIndex) is not { } record) return null;
        var upgrades = this.upgrades;
        if (replaceModificators.Length + upgrades.Length + (ownUpgrades?.Count ?? 0) == 0) return record;
        var skill = record.Copy();
        foreach (var effect in replaceModificators)
            foreach (var element in skill.items)
                for (var i = 0; i < element.modificators.Length; i++)
                    if (element.modificators[i].GetType() == effect.GetType()) element.modificators[i] = DeepCopy.Of(effect);
        foreach (var upgrade in upgrades.Concat(ownUpgrades ?? []))
            if (upgrade.IsFor(heroSkinIndex)) upgrade.Apply(skill);
        return skill;
    }
}
