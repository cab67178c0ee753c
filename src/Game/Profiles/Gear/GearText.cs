using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Database.EnergySkills;

namespace VL2.Profiles;

/// <summary>Names and descriptions of equipment.</summary>
public static class GearText
{
    private static GearCatalog gear => HeroInventoryManager.gear;

    /// <summary>Describes the effect of a type of equipment.</summary>
    /// <param name="stars">The number of stars that all items of this type in a hero's bag have together.</param>
    public static string Describe(this HeroInventoryCustomRulesInfo kind, int stars)
        => TextPlaceholders.Write(kind.description, kind.GetRules(stars));

    /// <summary>Describes the effect of an item, without the stars that its neighbours in the bag add.</summary>
    /// <param name="next">The item into which this one can be merged. The text then shows the numbers of both items.</param>
    public static string Describe(this HeroInventoryItemInfo item, HeroInventoryItemInfo? next = null)
    {
        if (FindForging(item) is var (skill, upgrade))
        {
            var percent = MathF.Round(100 * MathF.Abs(upgrade.ChangeNumber(1) - 1));
            return Localization.Get($"Artifact|Forged|{upgrade.GetType().Name}", Localization.Get(skill.GetTitle()), percent);
        }
        if (item is ArtifactInfo) return Localization.Get(item.description);
        if (item.stars <= 0 || gear.FindRules(item.group) is not { } kind) return "";
        return TextPlaceholders.Write(kind.description, kind.GetRules(item.stars), next == null ? null : kind.GetRules(next.stars));
    }

    /// <summary>Returns the name of an item. The name of a forged item contains the card or the talent that it improves, and the effect.</summary>
    public static string GetTitle(HeroInventoryItemInfo item) => FindForging(item) is var (skill, upgrade)
        ? Localization.Get($"Artifact|Name|{upgrade.GetType().Name}", Localization.Get(skill.GetTitle())) : Localization.Get(item.title);

    /// <summary>Returns a text that names the only heroes who can wear an item.</summary>
    public static string GetOwners(HeroInventoryItemInfo item) => Localization.Get("Gear|Only", string.Join(", ",
        item.heroClientIds.Select(HeroesManager.GetInfo).OfType<HeroInfo>().Select(owner => Localization.Get(owner.GetTitle()))));

    /// <summary>Returns the name of an item's type; empty if it has none.</summary>
    public static string GetKind(HeroInventoryItemInfo item) => item switch
    {
        ArtifactInfo { slotType: ArtifactSlotType.None } => "",
        ArtifactInfo artifact => Localization.Get($"Smith|{artifact.slotType}"),
        _ => gear.FindRules(item.group) is { } kind ? Localization.Get(kind.title) : "",
    };

    /// <summary>Returns the icon of the card or the talent that a forged item improves; none for other items.</summary>
    public static PictureId GetCardIcon(HeroInventoryItemInfo item) => FindForging(item)?.skill.GetIconResource(IconSize.Normal) ?? default;

    /// <summary>Returns the names of the types of items that bring a bonus when they lie on this item's stars; empty if all types do.</summary>
    public static string GetNeighbours(HeroInventoryItemInfo item)
        => item.bonusItemType == HeroInventoryItemType.None ? "" : GetTitle(item.bonusItemType);

    /// <summary>Returns the names of the types of equipment in this category. Artifacts have one common name.</summary>
    public static string GetTitle(HeroInventoryItemType type) => type == HeroInventoryItemType.Ultimate ? Localization.Get("Gear|Artifacts")
        : string.Join(", ", gear.all.Where(item => item.itemType == type).Select(item => gear.FindRules(item.group)).Distinct()
            .OfType<HeroInventoryCustomRulesInfo>().Select(kind => Localization.Get(kind.title)));

    /// <summary>Returns the card or the talent that a forged artifact improves, and how; null for other items.</summary>
    private static (SkillDescriptionInfo skill, SkillDataModificatorBase upgrade)? FindForging(HeroInventoryItemInfo item)
        => item is ArtifactInfo { clientId: >= ForgedArtifact.FirstNumber, rules: [ModSkill { mods: [var upgrade] } rule] }
            ? ((rule.skill?.skill ?? rule.talent!.skill!).skillDescription!, upgrade) : null;
}
