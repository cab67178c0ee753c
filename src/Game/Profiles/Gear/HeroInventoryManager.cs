using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Database.EnergySkills;
using VL2.Database.Managers;
using VL2.ServerApi;
using static VL2.ServerApi.HeroInventoryTO;

namespace VL2.Profiles;

/// <summary>Knows all pieces of gear, and by which rules the server lets heroes wear them.</summary>
public static class HeroInventoryManager
{
    private const float SmallCell = 30;

    public static GearCatalog gear => DatabaseManager.instance.sharedMatches.gear;

    private static HeroInventoryDataTO rules => ServerTables.instance.gear.data;

    /// <summary>How often each rarity is drawn at the market.</summary>
    public static float[] drawPercents => rules.drawPercents ?? [];

    /// <summary>How often each rarity lies in a toolbox.</summary>
    public static float[] toolboxPercents => rules.toolboxPercents ?? [];

    /// <summary>The pieces that the player has made in their forge.</summary>
    public static IEnumerable<HeroInventoryItemInfo> forged
        => SocialUtils.player.forged.Select(artifact => Find(artifact.clientId)).OfType<HeroInventoryItemInfo>();

    /// <summary>The piece with that number, also one that the player has forged.</summary>
    public static HeroInventoryItemInfo? Find(int clientId) => gear.Find(clientId, SocialUtils.player.forged);

    /// <summary>Says in one line what a kind of gear does.</summary>
    /// <param name="stars">How many stars the kind has.</param>
    public static string Describe(this HeroInventoryCustomRulesInfo kind, int stars) => DataText.Write(kind.description, kind.GetRules(stars));

    /// <summary>Says in one line what a piece does, as if it lay in the bag alone.</summary>
    /// <param name="next">What the piece could become: the line tells what that makes of its numbers.</param>
    public static string Describe(this HeroInventoryItemInfo item, HeroInventoryItemInfo? next = null)
        => FindForging(item) is var (skill, upgrade)
            ? Localization.Get($"Artifact|Forged|{upgrade.GetType().Name}", Localization.Get(skill.GetTitle()),
                MathF.Round(100 * MathF.Abs(upgrade.ChangeNumber(1) - 1)))
            : item is ArtifactInfo ? Localization.Get(item.description)
            : gear.FindRules(item.group) is { } kind && item.stars > 0
                ? DataText.Write(kind.description, kind.GetRules(item.stars), next == null ? null : kind.GetRules(next.stars)) : "";

    /// <summary>
    /// The name of a piece. What the smith has put together is called after the card or the talent for which it is, and after what it does.
    /// </summary>
    public static string GetTitle(HeroInventoryItemInfo item) => FindForging(item) is var (skill, upgrade)
        ? Localization.Get($"Artifact|Name|{upgrade.GetType().Name}", Localization.Get(skill.GetTitle())) : Localization.Get(item.title);

    /// <summary>The kind of a piece, which others can want beside them. Of an artifact, the place that it takes.</summary>
    public static string GetKind(HeroInventoryItemInfo item) => item is ArtifactInfo artifact
        ? artifact.slotType == ArtifactSlotType.None ? "" : Localization.Get($"Smith|{artifact.slotType}")
        : gear.FindRules(item.group) is { } kind ? Localization.Get(kind.title) : "";

    /// <summary>The picture of the card or the talent for which the smith has made a piece; none for all other pieces.</summary>
    public static PictureId GetCardIcon(HeroInventoryItemInfo item) => FindForging(item)?.skill.GetIconResource(IconSize.Normal) ?? default;

    /// <summary>The card or the talent that an artifact of the smith's makes better, and how.</summary>
    private static (SkillDescriptionInfo skill, SkillDataModificatorBase upgrade)? FindForging(HeroInventoryItemInfo item)
        => item is ArtifactInfo { clientId: >= ForgedArtifact.FirstNumber, rules: [ModSkill { mods: [var upgrade] } rule] }
            ? ((rule.skill?.skill ?? rule.talent!.skill!).skillDescription!, upgrade) : null;

    /// <summary>Says what has to lie on the stars of a piece. It is empty if anything counts there.</summary>
    public static string GetNeighbours(HeroInventoryItemInfo item)
        => item.bonusItemType == HeroInventoryItemType.None ? "" : GetTitle(item.bonusItemType);

    /// <summary>The names of all kinds of that type.</summary>
    public static string GetTitle(HeroInventoryItemType type) => type == HeroInventoryItemType.Ultimate ? Localization.Get("Gear|Artifacts")
        : string.Join(", ", gear.all.Where(item => item.itemType == type).Select(item => gear.FindRules(item.group)).Distinct()
            .OfType<HeroInventoryCustomRulesInfo>().Select(kind => Localization.Get(kind.title)));

    /// <summary>How several equal pieces become a better one; null for the best of their kind, and before the server has answered.</summary>
    public static HeroInventoryMergeDataTO? FindMerge(HeroInventoryItemInfo item)
        => gear.FindNext(item) == null ? null : Array.Find(rules.mergeData ?? [], merge => merge.rarity == (int)item.rarity);

    /// <summary>How many pieces of a sort a hero could hand over: their own, and those that nobody wears.</summary>
    public static int CountToMerge(ProfileHero hero, HeroInventoryItemInfo item)
        => hero.heroInventory.CountStored(item.clientId) + hero.heroInventory.worn.Count(place => place.clientId == item.clientId);

    public static bool CanMerge(ProfileHero hero, HeroInventoryItemInfo item)
        => FindMerge(item) is { } rules && hero.level >= rules.requiredLevel && CountToMerge(hero, item) >= rules.amount;

    /// <summary>How many spare parts remain of a piece that is taken apart.</summary>
    public static int GetSpareParts(HeroInventoryItemInfo item)
        => Array.Find(rules.disassemblePrices ?? [], price => price.rarity == item.rarity.ToString()).price;

    /// <summary>The level that a hero needs to wear a piece.</summary>
    public static int GetLevel(HeroInventoryItemInfo item) => Array.Find(rules.items ?? [], other => other.clientId == item.clientId).equipLevel;

    /// <summary>Whether a hero can wear more from that level on, or have more room for it.</summary>
    public static bool BringsGear(ProfileHero hero, int level) => hero.heroInventory.grid.locked.Values.Contains(level)
        || Array.Exists(rules.items ?? [], item => item.equipLevel == level && Find(item.clientId)?.IsFor(hero.heroId) == true);

    public static bool CanWear(ProfileHero hero, HeroInventoryItemInfo item) => item.IsFor(hero.heroId) && hero.level >= GetLevel(item);

    /// <summary>The bag of somebody's hero.</summary>
    /// <param name="forged">What the bag's owner has forged, if more is known than what the hero wears.</param>
    public static HeroInventoryGrid Open(this HeroInventoryTO data, int heroId, ForgedArtifact[]? forged = null)
        => gear.Open(HeroesManager.GetInfo(heroId), data.items ?? [], forged ?? data.forged ?? [],
            (data.locked ?? []).DistinctBy(cell => (cell.row, cell.column))
                .ToDictionary(cell => new HeroInventoryCellPosition(cell.row, cell.column), cell => cell.fromLevel));

    /// <summary>Shows what somebody wears in a match, or has worn there. It takes no room if there is nothing.</summary>
    public static HeroInventoryComponent Show(int heroId, WornItem[] worn, ForgedArtifact[] forged)
    {
        var bag = new HeroInventoryComponent(SmallCell) { active = worn.Length > 0 };
        bag.SetInfo(Open(heroId, worn, forged), level: 0);
        return bag;
    }

    /// <inheritdoc cref="Show"/>
    public static HeroInventoryGrid Open(int heroId, WornItem[] worn, ForgedArtifact[] forged)
        => gear.Open(HeroesManager.GetInfo(heroId), worn, forged);
}
