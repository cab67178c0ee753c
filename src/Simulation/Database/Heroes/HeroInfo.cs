using KX.Content;
using VL2.Database.CustomRules;
using VL2.Gameplay.Modules;
using VL2.Managers.Multiplayer;

namespace VL2.Database;

/// <summary>A commander whom players bring into a match.</summary>
public sealed class HeroInfo : DatabaseServerItemInfo<HeroInfo>
{
    private const double Hundred = 100;

    public int orderIndex;
    public LocalizationKey shortDescription;

    /// <summary>The ids of the events in which the hero can be won.</summary>
    public int[]? unlockInChallenges;
    public CustomRulesInfo[]? customRulesInfo;
    public HeroCustomRulesInfo? heroCustomRulesInfo;

    /// <summary>Rules for all heroes of the player. The next one is unlocked each time this hero has gained a certain number of levels.</summary>
    public CustomRulesInfo[] sharedModifiers = [];
    public TalentInfo[]? talentSkills;
    public HeroPassiveGraph? heroPassiveGraph;
    public SkinsHeroInfo? skin;
    public HeroRanksInfo? ranksInfo;
    public HeroInfo[]? levels;
    public int trainingMapId;
    public RaceInfo? race;
    public HeroTemper? temper;

    /// <summary>A piece of gear that only this hero has. It always lies in the hero's bag.</summary>
    public Keepsake? keepsake;

    /// <summary>The cards that the hero has until the player chooses others.</summary>
    public HeroEquipSkillHeader[] startSkills = [];

    /// <summary>The decks that computer players can have with this hero. Usually one of them is drawn at random for each match.</summary>
    public AIDeck[] decks = [];

    /// <summary>The skill in each slot. It is set only in the copy of the hero that is made for a match.</summary>
    public SlotSkillInfo?[]? skills;

    /// <summary>The active talent. It is set only in the copy of the hero that is made for a match.</summary>
    public HeroTalentSkillHeader? talent;
    public OverridableInt maxSkillEnergy;
    public OverridableFloat energyPerUnit;
    public OverridableFloat passiveEnergyPerSecond;

    public HeroTalentSkillHeader? GetFirstTalent() => talentSkills?.FirstOrDefault().skill;

    /// <summary>Returns how many ordinary soldiers are as strong as 100 soldiers of this hero in an attack.</summary>
    /// <param name="levels">How many levels this hero is above the lowest hero in the match.</param>
    public double GetAttackValue(int levels, HeroesGameplayParameters parameters)
        => FindRule<UnitsAttack>(rule => rule.targetFilter == PlayersModule.PlayersFilter.Enemies) is { } rule
            ? CountHundred(rule.factor, rule.usePlayerHeroDiffFactor, levels, parameters) : Hundred;

    /// <summary>Returns how many ordinary soldiers are as strong as 100 soldiers of this hero who defend a building.</summary>
    /// <inheritdoc cref="GetAttackValue"/>
    public double GetDefenseValue(int levels, HeroesGameplayParameters parameters)
        => FindRule<VillageDefense>(_ => true) is { } rule ? CountHundred(rule.factor, rule.usePlayerHeroDiffFactor, levels, parameters) : Hundred;

    /// <summary>The matching rule of the highest rank that has one.</summary>
    private T? FindRule<T>(Func<T, bool> isWanted) where T : CustomRule
        => (heroCustomRulesInfo?.customRulesForRanks ?? []).SelectMany(rank => rank.customRulesInfo?.rules.OfType<T>().Where(isWanted).Take(1) ?? [])
            .LastOrDefault();

    private static double CountHundred(float factor, bool growsWithLevel, int levels, HeroesGameplayParameters parameters)
        => Hundred * factor * (growsWithLevel ? parameters.GetItem(levels).factor : 1);

    /// <summary>A piece of gear, and where it lies in the bag.</summary>
    public sealed class Keepsake
    {
        public HeroInventoryItemInfo? item;
        public int row;
        public int column;
        public int rotation;

        public WornItem place => new(item?.clientId ?? 0, row, column, rotation);
    }

    public struct TalentInfo
    {
        public HeroTalentSkillHeader? skill;
    }
}

/// <summary>A talent and cards that go well together, for computer players.</summary>
public sealed class AIDeck
{
    public HeroTalentSkillHeader? talent;

    /// <summary>The cards in the order of the slots.</summary>
    public HeroEquipSkillHeader[] cards = [];

    /// <param name="level">The level of each card.</param>
    public void Equip(Matching.HeroChoice hero, int level)
    {
        hero.talent = new(talent?.clientId ?? 0, level: 1);
        hero.skills = [.. cards.Select(card => new Matching.SkillChoice(card.clientId, level))];
    }
}

/// <summary>The rules that a hero brings into a battle at each rank.</summary>
public sealed class HeroCustomRulesInfo : DatabaseServerItemInfo<HeroCustomRulesInfo>
{
    public CustomRulePerRank[]? customRulesForRanks;

    public struct CustomRulePerRank
    {
        public int rank;
        public CustomRulesInfo? customRulesInfo;
    }
}
