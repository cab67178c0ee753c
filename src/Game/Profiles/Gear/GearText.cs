using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Database.EnergySkills;

namespace VL2.Profiles;

/// <summary>What players read of gear. Pieces of the smith take their words from the card or the talent for which they are.</summary>
public static class GearText
{
    private static GearCatalog gear => HeroInventoryManager.gear;

    /// <summary>Says in one line what a kind of gear does.</summary>
    /// <param name="stars">How many stars the kind has.</param>
    public static string Describe(this HeroInventoryCustomRulesInfo kind, int stars) => DataText.Write(kind.description, kind.GetRules(stars));

    /// <summary>Says in one line what a piece does, as if it lay in the bag alone.</summary>
    /// <param name="next">What the piece could become: the line tells what that makes of its numbers.</param>
    public static string Describe(this HeroInventoryItemInfo item, HeroInventoryItemInfo? next = null)
    {
        if (FindForging(item) is var (skill, upgrade))
        {
            var percent = MathF.Round(100 * MathF.Abs(upgrade.ChangeNumber(1) - 1));
            return Localization.Get($"Artifact|Forged|{upgrade.GetType().Name}", Localization.Get(skill.GetTitle()), percent);
        }
        if (item is ArtifactInfo) return Localization.Get(item.description);
        if (item.stars <= 0 || gear.FindRules(item.group) is not { } kind) return "";
        return DataText.Write(kind.description, kind.GetRules(item.stars), next == null ? null : kind.GetRules(next.stars));
    }

    /// <summary>
    /// The name of a piece. What the smith has put together is called after the card or the talent for which it is, and after what it does.
    /// </summary>
    public static string GetTitle(HeroInventoryItemInfo item) => FindForging(item) is var (skill, upgrade)
        ? Localization.Get($"Artifact|Name|{upgrade.GetType().Name}", Localization.Get(skill.GetTitle())) : Localization.Get(item.title);

    /// <summary>Says who can wear a piece that isn't for everybody.</summary>
    public static string GetOwners(HeroInventoryItemInfo item) => Localization.Get("Gear|Only", string.Join(", ",
        item.heroClientIds.Select(HeroesManager.GetInfo).OfType<HeroInfo>().Select(owner => Localization.Get(owner.GetTitle()))));

    /// <summary>The kind of a piece, which others can want beside them. Of an artifact, the place that it takes.</summary>
    public static string GetKind(HeroInventoryItemInfo item) => item switch
    {
        ArtifactInfo { slotType: ArtifactSlotType.None } => "",
        ArtifactInfo artifact => Localization.Get($"Smith|{artifact.slotType}"),
        _ => gear.FindRules(item.group) is { } kind ? Localization.Get(kind.title) : "",
    };

    /// <summary>The picture of the card or the talent for which the smith has made a piece; none for all other pieces.</summary>
    public static PictureId GetCardIcon(HeroInventoryItemInfo item) => FindForging(item)?.skill.GetIconResource(IconSize.Normal) ?? default;

    /// <summary>Says what has to lie on the stars of a piece. It is empty if anything counts there.</summary>
    public static string GetNeighbours(HeroInventoryItemInfo item)
        => item.bonusItemType == HeroInventoryItemType.None ? "" : GetTitle(item.bonusItemType);

    /// <summary>The names of all kinds of that type.</summary>
    public static string GetTitle(HeroInventoryItemType type) => type == HeroInventoryItemType.Ultimate ? Localization.Get("Gear|Artifacts")
        : string.Join(", ", gear.all.Where(item => item.itemType == type).Select(item => gear.FindRules(item.group)).Distinct()
            .OfType<HeroInventoryCustomRulesInfo>().Select(kind => Localization.Get(kind.title)));

    /// <summary>The card or the talent that an artifact of the smith's makes better, and how.</summary>
    private static (SkillDescriptionInfo skill, SkillDataModificatorBase upgrade)? FindForging(HeroInventoryItemInfo item)
        => item is ArtifactInfo { clientId: >= ForgedArtifact.FirstNumber, rules: [ModSkill { mods: [var upgrade] } rule] }
            ? ((rule.skill?.skill ?? rule.talent!.skill!).skillDescription!, upgrade) : null;
}
