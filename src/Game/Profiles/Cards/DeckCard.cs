using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.Profiles;

/// <summary>A skill card or a talent that players can choose for a hero.</summary>
/// <param name="skill">The skill at its first level.</param>
/// <param name="rarity">The card's rarity; null for a talent.</param>
public sealed record DeckCard(int clientId, SlotSkillInfo skill, CardRarity? rarity = null)
{
    /// <summary>The texts and pictures of the card.</summary>
    public SkillDescriptionInfo info => skill.skillDescription!;

    /// <summary>The level of the player's card; 0 for talents and for cards that they don't have.</summary>
    public int ownLevel => rarity == null ? 0 : SocialUtils.player.skills.GetSkillById(clientId)?.level ?? 0;

    /// <summary>The skill at the level of the player's card; at the first level if they don't have the card.</summary>
    public SlotSkillInfo ownSkill => GetSkill(ownLevel)!;

    /// <summary>The forms that a talent can take during a battle; empty for cards.</summary>
    public HeroTalentSkillHeader.SkillVariant[] forms => rarity == null ? SkillsManager.GetTalent(clientId)?.variants ?? [] : [];

    public static DeckCard? Of(HeroEquipSkillHeader? card) => card?.skill is { } skill ? new(card.clientId, skill, card.rarity) : null;

    public static DeckCard? Of(HeroTalentSkillHeader? talent) => talent?.skill is { } skill ? new(talent.clientId, skill) : null;

    public static DeckCard? Of(SkillDescriptionInfo info)
        => Of(DatabaseManager.GetFilteredFirst<HeroEquipSkillHeader>(card => card.skill?.skillDescription == info));

    /// <summary>Returns the card's name with the level; only the name if the level is 0.</summary>
    public string GetTitle(int level)
    {
        var title = Localization.Get(info.GetTitle());
        return level == 0 ? title : Localization.Get("Deck|AtLevel", title, level);
    }

    /// <summary>
    /// Returns the name, and the description with the cost. Components that show the card use them as their
    /// <see cref="Stage.Windows.WindowObject.purpose"/>.
    /// </summary>
    public (LocalizationKey name, LocalizationKey use) Describe()
        => (info.GetTitle(), $"{ownSkill.Describe()}\n{Localization.Get("Skill|Costs", ManaConversion.WriteCost(info.cost))}");

    /// <summary>Whether the hero has the card by default, even if the player doesn't own it.</summary>
    public bool IsOwnOf(HeroInfo hero) => Array.Exists(hero.startSkills, own => own.clientId == clientId);

    /// <summary>Returns the skill at a level; null if the card has no such level. For a talent, the skill is the same at any level.</summary>
    public SlotSkillInfo? GetSkill(int level) => rarity == null || level <= 1 ? skill : SkillsManager.GetSkill(clientId)!.GetLevelInfo(level);

    /// <summary>Whether the card gets a new ability at this level.</summary>
    public bool Learns(int level) => GetSkill(level)?.news.Count() > GetSkill(level - 1)?.news.Count();
}
