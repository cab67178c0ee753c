using System.Globalization;
using System.Text.RegularExpressions;
using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Managers;
using VL2.Heroes;
using VL2.Profiles;

namespace Game.Tests.Database;

public class SkillDescriptionTests
{
    public SkillDescriptionTests() => GameContent.Load();

    [Fact]
    public void DescriptionsHaveAllNumbersInEveryLanguage()
    {
        SlotSkillInfo[] skills =
        [
            .. DatabaseManager.GetFiltered<HeroEquipSkillHeader>(card => card.allowedSlot != SkillSlotType.None).Select(card => card.skill!),
            .. DatabaseManager.GetFiltered<HeroTalentSkillHeader>().Select(talent => talent.skill!),
        ];
        Assert.NotEmpty(skills);
        foreach (var language in Localization.languages)
        {
            Localization.SetLanguage(language);
            Assert.All(skills, skill => Assert.Matches("^[^{}]+$", skill.skillDescription!.Describe()));
            Assert.All(DatabaseManager.GetFiltered<HeroTalentSkillHeader>(),
                talent => Assert.Matches(@"^[^{}|]+\.$", talent.variants[0].skill!.DescribeNews()));
            Assert.All(DatabaseManager.GetFiltered<CustomRulesInfo>(rules => !rules.keyGameplayTooltip.IsNone()),
                rules => Assert.Matches(@"^[^{}|]+\.$", rules.Describe()));
        }
    }

    /// <summary>Players read what a level improves before they pay for it.</summary>
    [Fact]
    public void PassiveSkillLevelsDescribeTheirImprovement()
    {
        var skills = DatabaseManager.GetFiltered<HeroPassiveInfo>()
            .Select(skill => (skill.description, levels: skill.levels.Select(level => (object[])level.rules)))
            .Concat(DatabaseManager.GetFiltered<PassiveSkillInfo>()
                .Select(skill => (skill.description, skill.factorLevels.Select(level => new object[] { level }))));
        foreach (var language in Localization.languages)
        {
            Localization.SetLanguage(language);
            foreach (var (text, levels) in skills)
                Assert.All(levels.Zip(levels.Skip(1)), step => Assert.Matches("^[^→{}]+→[^→{}]+$", TextPlaceholders.Write(text, step.First, step.Second)));
        }
    }

    /// <summary>Percentages that several heroes give are added up: "1% → 2%", not "1% → 102%".</summary>
    [Fact]
    public void RepeatedPercentagesAreAddedUp()
    {
        var shares = DatabaseManager.GetFiltered<CustomRulesInfo>(rules => Localization.Get(rules.GetDescription()).Contains(":more}")).ToList();
        Assert.NotEmpty(shares);
        Assert.All(shares, rules =>
        {
            var told = TextPlaceholders.WriteIncrease(rules.GetDescription(), rules.rules, times: 1);
            var numbers = Regex.Match(told, @"([\d.]+)% → ([\d.]+)%").Groups;
            Assert.InRange(Read(numbers[2]) / Read(numbers[1]), 1.8f, 2.4f);
        });
    }

    /// <summary>The last steps cost the most, and "1,000 → 1,003" would look like no change.</summary>
    [Fact]
    public void EachPassiveSkillAndGearLevelVisiblyRaisesItsNumber()
    {
        var things = DatabaseManager.GetFiltered<PassiveSkillInfo>()
            .Select(skill => (skill.description, levels: skill.factorLevels.Select(level => new object[] { level })))
            .Concat(DatabaseManager.GetFiltered<HeroInventoryCustomRulesInfo>()
                .Select(kind => (kind.description, kind.customRules.Select(level => (object[])level.rules))));
        foreach (var (text, levels) in things)
            Assert.All(levels.Zip(levels.Skip(1), (now, next) => TextPlaceholders.Write(text, now, next)), told =>
            {
                var numbers = Regex.Match(told, @"([\d.]+\d|\d)%?\u00a0→\u00a0([\d.]+\d|\d)").Groups;
                Assert.True(Read(numbers[2]) >= 1.05f * Read(numbers[1]), told);
            });
    }

    /// <summary>Only values per second may have a decimal.</summary>
    [Fact]
    public void NumbersOfUnitsHaveNoDecimals()
    {
        IEnumerable<string> told =
        [
            .. from card in DatabaseManager.GetFiltered<HeroEquipSkillHeader>(card => card.allowedSlot != SkillSlotType.None)
               from level in card.levels!
               select level.skill!.Describe(),
            .. from talent in DatabaseManager.GetFiltered<HeroTalentSkillHeader>() from form in talent.variants select form.skill!.Describe(),
            .. from skill in DatabaseManager.GetFiltered<HeroPassiveInfo>() from level in skill.levels
            select TextPlaceholders.Write(skill.description, level.rules),
            .. from skill in DatabaseManager.GetFiltered<PassiveSkillInfo>() from level in skill.factorLevels
            select TextPlaceholders.Write(skill.description, [level]),
        ];
        var ofSoldiers = told.Where(text => !text.Contains("energy") && !text.Contains("Stars of morale"));
        Assert.All(ofSoldiers, text => Assert.DoesNotMatch(@"(?>\d+\.\d+)(?!\s(to [\d.]+\s)?(s\b|seconds|soldiers a second))", text));
    }

    [Fact]
    public void EachCardLevelShowsAnImprovement()
        => Assert.All(
            from card in DatabaseManager.GetFiltered<HeroEquipSkillHeader>(card => card.allowedSlot != SkillSlotType.None)
            from level in Enumerable.Range(1, card.levels!.Length - 1)
            select SkillUpgrade.Find(card, level),
            steps =>
            {
                Assert.NotEmpty(steps);
                Assert.All(steps, step => Assert.NotEqual(step.now, step.next));
            });

    /// <summary>Matches use the same records from which cards are described, so a description must not change them.</summary>
    [Fact]
    public void ADescriptionDoesntChangeTheCard()
    {
        var cards = DatabaseManager.GetFiltered<HeroEquipSkillHeader>(card => card.allowedSlot != SkillSlotType.None);
        var before = ReadRests();
        foreach (var card in cards) new ImprovedSkill(new(), DeckCard.Of(card)!, slot: 0).Create().cooldown++;
        Assert.Equal(before, ReadRests());

        float[] ReadRests() => [.. cards.Select(card => (float)card.GetLevelInfo(1)!.GetSkillData(heroSkinIndex: 0)!.cooldown)];
    }

    /// <summary>Players who have the first level already read what the third will add.</summary>
    [Fact]
    public void NewEffectsOfALevelAreDescribedOneLevelAhead()
    {
        var card = DatabaseManager.GetFilteredFirst<HeroEquipSkillHeader>(header => header.name == "skills/sweet-talk")!;
        LocalizationKey news = "SweetTalk|Stay";
        Assert.Equal(["at level 3", "new", null, null],
            Enumerable.Range(1, 4).Select(level => Array.Find(SkillUpgrade.Find(card, level), step => step.caption == news)?.next));
        Assert.Equal([false, false, true, true, true], card.levels!.Select(level => level.skill!.Describe().EndsWith($"{Localization.Get(news)}.")));
        Assert.Equal([3], Enumerable.Range(1, 5).Where(DeckCard.Of(card)!.Learns));
    }

    /// <summary>In battles a hero has ten units of energy, and morale is shown as stars.</summary>
    [Fact]
    public void DescriptionsUseEnergyAndMoraleUnitsOfBattles()
        => Assert.Equal("Energy at the start of each battle: 0.5. Stars of morale: 1.5.",
            TextPlaceholders.Write("Rank|Third", [new PlayerEnergyOnStart { value = 25 }, new MoraleOnStart { moralePoints = 55 }]));

    /// <summary>Upgrades change the numbers of a skill for one match.</summary>
    [Fact]
    public void DescriptionUsesUpgradedNumbers()
    {
        var card = DatabaseManager.GetFilteredFirst<HeroEquipSkillHeader>(header => header.name == "skills/gust")!.skill!.skillDescription!;
        var skill = new SkillData
        {
            items = [new()
            {
                modificators = [new UnitsSlowdown { slowdownCoefficient = 2 }],
                deactivateConditionsInfo = [new SkillModificatorConditionTimeout { time = 7.5f }],
            }],
        };
        Assert.Matches("7.5.seconds.* 50% slower", card.Describe(skill));
    }

    private static float Read(Group number) => float.Parse(number.Value, CultureInfo.InvariantCulture);
}
