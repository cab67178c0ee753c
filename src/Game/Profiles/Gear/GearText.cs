using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Database.EnergySkills;

namespace VL2.Profiles;

/// <summary>The texts about equipment. Forged items are described by the card or the talent that they improve.</summary>
public static class GearText
{
    private static GearCatalog gear => HeroInventoryManager.gear;

    /// <summary>Describes a type of equipment in one line.</summary>
    /// <param name="stars">The number of stars that the type has.</param>
    public static string Describe(this HeroInventoryCustomRulesInfo kind, int stars) => DataText.Write(kind.description, kind.GetRules(stars));

    /// <summary>Describes an item in one line, without the effects of its neighbours in the bag.</summary>
    /// <param name="next">What the item could become. The line then shows the change of its numbers.</param>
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

    /// <summary>Returns the name of an item. Forged ones are named after the card or the talent that they improve, and after their effect.</summary>
    public static string GetTitle(HeroInventoryItemInfo item) => FindForging(item) is var (skill, upgrade)
        ? Localization.Get($"Artifact|Name|{upgrade.GetType().Name}", Localization.Get(skill.GetTitle())) : Localization.Get(item.title);

    /// <summary>Returns which heroes can wear an item that isn't for all of them.</summary>
    public static string GetOwners(HeroInventoryItemInfo item) => Localization.Get("Gear|Only", string.Join(", ",
        item.heroClientIds.Select(HeroesManager.GetInfo).OfType<HeroInfo>().Select(owner => Localization.Get(owner.GetTitle()))));

    /// <summary>Returns the type of an item, to which the neighbour bonuses of others refer. For an artifact it is its slot.</summary>
    public static string GetKind(HeroInventoryItemInfo item) => item switch
    {
        ArtifactInfo { slotType: ArtifactSlotType.None } => "",
        ArtifactInfo artifact => Localization.Get($"Smith|{artifact.slotType}"),
        _ => gear.FindRules(item.group) is { } kind ? Localization.Get(kind.title) : "",
    };

    /// <summary>Returns the icon of the card or the talent that a forged item improves; none for other items.</summary>
    public static PictureId GetCardIcon(HeroInventoryItemInfo item) => FindForging(item)?.skill.GetIconResource(IconSize.Normal) ?? default;

    /// <summary>Returns which types of items have to lie on the stars of this one. Empty if any will do.</summary>
    public static string GetNeighbours(HeroInventoryItemInfo item)
        => item.bonusItemType == HeroInventoryItemType.None ? "" : GetTitle(item.bonusItemType);

    /// <summary>Returns the names of all types of equipment in this category.</summary>
    public static string GetTitle(HeroInventoryItemType type) => type == HeroInventoryItemType.Ultimate ? Localization.Get("Gear|Artifacts")
        : string.Join(", ", gear.all.Where(item => item.itemType == type).Select(item => gear.FindRules(item.group)).Distinct()
            .OfType<HeroInventoryCustomRulesInfo>().Select(kind => Localization.Get(kind.title)));

    /// <summary>Returns the card or the talent that a forged artifact improves, and how.</summary>
    private static (SkillDescriptionInfo skill, SkillDataModificatorBase upgrade)? FindForging(HeroInventoryItemInfo item)
        => item is ArtifactInfo { clientId: >= ForgedArtifact.FirstNumber, rules: [ModSkill { mods: [var upgrade] } rule] }
            ? ((rule.skill?.skill ?? rule.talent!.skill!).skillDescription!, upgrade) : null;
}
