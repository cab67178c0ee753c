using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Managers;

namespace Maps.Tests;

/// <summary>A skill in a form that players can have.</summary>
/// <param name="rests">The same skill without one of its effects, or without one of the changes that it has received.</param>
internal sealed record SkillReductions(string name, SkillData whole, (string part, SkillData skill)[] rests)
{
    public static readonly Dictionary<string, SkillReductions> all = FindAll().Where(skill => skill.rests.Length > 0)
        .ToDictionary(skill => skill.name);

    private static IEnumerable<SkillReductions> FindAll()
    {
        DatabaseManager.LoadIfNeeded();
        return
        [
            .. DatabaseManager.GetFiltered<HeroEquipSkillHeader>()
                .SelectMany(card => card.levels!.Select(level => Of(level.skill!, isLast: level.level == card.lastLevel))),
            .. DatabaseManager.GetFiltered<HeroTalentSkillHeader>()
                .SelectMany(talent => talent.variants.Select(form => form.skill!).Prepend(talent.skill!)).Select(form => Of(form, isLast: true)),
            .. DatabaseManager.GetFiltered<ArtifactInfo>().SelectMany(artifact => Of(artifact.name, artifact.rules)),
            .. DatabaseManager.GetFiltered<HeroPassiveInfo>().SelectMany(skill => Of(skill.name, skill.GetLevel(skill.maxLevel))),
        ];
    }

    /// <param name="isLast">
    /// Whether this is the card's last level. Changed numbers are only tested there, since each level raises the same ones.
    /// </param>
    private static SkillReductions Of(SlotSkillInfo card, bool isLast)
    {
        var whole = card.GetSkillData(SlotSkillInfo.NoSkin)!;
        var isNew = card.mods.Length == 0 || card.mods.OfType<SkillNews>().Any();
        return new(card.name, whole,
        [
            .. isNew ? LeaveOutEffects(whole) : [],
            .. LeaveOut([.. card.mods.Where(change => isLast || change is SkillNews)], card, card.upgrades),
        ]);
    }

    /// <summary>Changes by artifacts and heroes' skill trees must have an effect on a card's first level as well as on its last one.</summary>
    private static IEnumerable<SkillReductions> Of(string name, CustomRule[] rules)
    {
        foreach (var rule in rules.OfType<ModSkill>())
        {
            SlotSkillInfo?[] cards = [rule.talent?.skill, rule.skill?.skill, rule.skill?.GetLastLevelInfo()];
            foreach (var card in cards.OfType<SlotSkillInfo>().Distinct())
                yield return new($"{name}, {card.name}", card.GetSkillData(SlotSkillInfo.NoSkin, rule.mods)!,
                    [.. LeaveOut(rule.mods, card, [.. card.upgrades, .. rule.mods])]);
        }
    }

    private static IEnumerable<(string, SkillData)> LeaveOutEffects(SkillData whole)
    {
        foreach (var (i, effect) in whole.items[0].modificators.Index())
        {
            if (effect is PointsRecoverUnitsVisual) continue; // only shown while players aim
            var rest = whole.Copy();
            rest.items[0].modificators[i] = new PositionPlaceholder();
            yield return (effect.GetType().Name, rest);
        }
    }

    /// <param name="changes">The changes to leave out, one part after the other.</param>
    /// <param name="all">These changes, and all others that the card has received.</param>
    private static IEnumerable<(string, SkillData)> LeaveOut(SkillDataModificatorBase[] changes, SlotSkillInfo card, SkillDataModificatorBase[] all)
    {
        var bare = new SlotSkillInfo { skillDescription = card.skillDescription, replaceModificators = card.replaceModificators };
        var parts = all.SelectMany(Split).ToArray();
        foreach (var (part, _) in changes.SelectMany(Split))
            yield return (part.GetType().Name,
                bare.GetSkillData(SlotSkillInfo.NoSkin, [.. parts.Where(other => other.part != part).Select(other => other.change)])!);
    }

    /// <summary>
    /// Splits a change into its effects and upgrades, except those that are only visible. A skill puts each new effect before all others.
    /// </summary>
    private static IEnumerable<(object part, SkillDataModificatorBase change)> Split(SkillDataModificatorBase change)
    {
        if (change is SkillNews news)
            return
            [
                .. news.effects.Reverse().Select(effect => ((object)effect, (SkillDataModificatorBase)new SkillNews { effects = [effect] })),
                .. news.upgrades.SelectMany(Split),
            ];
        return change.isLook || change is SkillSuddenlyShortWay ? [] : [(change, change)];
    }
}
