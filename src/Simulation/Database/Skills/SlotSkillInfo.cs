using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Database;

/// <summary>One level of a skill, as it lies in a slot.</summary>
public sealed class SlotSkillInfo : DatabaseServerMonoItem<SlotSkillInfo>
{
    /// <summary>Stands for no skin at all: upgrades for a single skin are left out.</summary>
    public const int NoSkin = -1;

    public SkillDescriptionInfo? skillDescription;

    /// <summary>Effects that replace the skill's effects of the same class.</summary>
    public SkillModificatorInfoBase[] replaceModificators = [];

    /// <summary>The improvements of this level.</summary>
    public SkillDataModificatorBase[] mods = [];

    /// <summary>The abilities that earlier levels have added.</summary>
    public SkillNews[] learned { get; internal set; } = [];

    /// <summary>All abilities that the skill has at this level, but didn't have at the first level.</summary>
    public IEnumerable<SkillNews> news => learned.Concat(mods.OfType<SkillNews>());

    /// <summary>All upgrades that turn the skill's record into the skill of this level, in the order in which they are applied.</summary>
    public SkillDataModificatorBase[] upgrades => [.. mods.Where(upgrade => upgrade is not SkillNews), .. news];

    /// <summary>
    /// The skill as it is at this level; null if the card has none. The result is shared: callers that want to change it have to use
    /// <see cref="SkillData.Copy"/>.
    /// </summary>
    /// <param name="heroSkinIndex">
    /// The skin of the hero that sets the pictures and sounds of the skill. Matches use <see cref="NoSkin"/>, so that skins never influence the
    /// outcome.
    /// </param>
    /// <param name="ownUpgrades">Upgrades that only one player has.</param>
    public SkillData? GetSkillData(int heroSkinIndex, IReadOnlyList<SkillDataModificatorBase>? ownUpgrades = null)
    {
        if (skillDescription?.GetSkillResource(heroSkinIndex) is not { } record) return null;
        var upgrades = this.upgrades;
        if (replaceModificators.Length + upgrades.Length + (ownUpgrades?.Count ?? 0) == 0) return record;
        var skill = record.Copy();
        foreach (var effect in replaceModificators)
            foreach (var element in skill.items)
                for (var i = 0; i < element.modificators.Length; i++)
                    if (element.modificators[i].GetType() == effect.GetType()) element.modificators[i] = PartsCopy.Of(effect);
        foreach (var upgrade in upgrades.Concat(ownUpgrades ?? []))
            if (upgrade.IsFor(heroSkinIndex)) upgrade.Apply(skill);
        return skill;
    }
}
