using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Database;

/// <summary>One level of a skill, as it lies in a slot.</summary>
public sealed class SlotSkillInfo : DatabaseServerMonoItem<SlotSkillInfo>
{
    /// <summary>Stands for no look of the hero at all: what is only for one of them is left out.</summary>
    public const int NoSkin = -1;

    public SkillDescriptionInfo? skillDescription;

    /// <summary>Effects that replace those of the same class in the skill.</summary>
    public SkillModificatorInfoBase[] replaceModificators = [];

    /// <summary>What the level itself improves.</summary>
    public SkillDataModificatorBase[] mods = [];

    /// <summary>What levels before this one have brought.</summary>
    public SkillNews[] learned { get; internal set; } = [];

    /// <summary>All that the skill does at this level and didn't do at the first one.</summary>
    public IEnumerable<SkillNews> news => learned.Concat(mods.OfType<SkillNews>());

    /// <summary>All that is better than at the first level, in the order in which it is applied.</summary>
    public SkillDataModificatorBase[] upgrades => [.. mods.Where(upgrade => upgrade is not SkillNews), .. news];

    /// <summary>
    /// The skill as it is at this level; none when the card has none. Everybody who asks gets the same: whoever wants to change something takes a
    /// <see cref="SkillData.Copy"/>.
    /// </summary>
    /// <param name="heroSkinIndex">
    /// The look of the hero whose pictures and sounds the skill shall have. Matches play by <see cref="NoSkin"/>: what heroes wear decides nothing.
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
