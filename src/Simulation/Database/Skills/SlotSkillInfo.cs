using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Database;

/// <summary>One level of a skill, as it lies in a slot.</summary>
public sealed class SlotSkillInfo : DatabaseServerMonoItem<SlotSkillInfo>
{
    /// <summary>Without what is only for one look of the hero.</summary>
    public const int NoSkin = -1;

    public SkillDescriptionInfo? skillDescription;

    /// <summary>Each takes the place of those of its class in the skill.</summary>
    public SkillModificatorInfoBase[] replaceModificators = [];

    /// <summary>What the level itself improves.</summary>
    public SkillDataModificatorBase[] mods = [];

    /// <summary>What levels before this one have brought.</summary>
    public SkillNews[] learned { get; internal set; } = [];

    /// <summary>What it does that it didn't do at first.</summary>
    public IEnumerable<SkillNews> news => learned.Concat(mods.OfType<SkillNews>());

    /// <summary>All that is better than at first, in the order in which it adds up.</summary>
    public SkillDataModificatorBase[] upgrades => [.. mods.Where(upgrade => upgrade is not SkillNews), .. news];

    /// <summary>
    /// The skill as it is at this level. None when the card has none. It belongs to everybody who has asked: whoever wants to change something takes
    /// a <see cref="SkillData.Copy"/>.
    /// </summary>
    /// <param name="heroSkinIndex">
    /// Of the look whose pictures and sounds it shall have. Matches play by <see cref="NoSkin"/>: what heroes wear decides nothing.
    /// </param>
    /// <param name="ownUpgrades">What else makes it better for one player.</param>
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
