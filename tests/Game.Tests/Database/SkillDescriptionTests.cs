using Stage.Texts;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Managers;

namespace Game.Tests.Database;

public class SkillDescriptionTests
{
    public SkillDescriptionTests() => GameContent.Load();

    [Fact]
    public void EveryCardFindsItsNumbersInEveryLanguage()
    {
        var cards = DatabaseManager.GetFiltered<HeroEquipSkillHeader>().Select(header => header.skill!.skillDescription!).ToArray();
        Assert.NotEmpty(cards);
        foreach (var language in Localization.languages)
        {
            Localization.SetLanguage(language);
            Assert.All(cards, card => Assert.Matches("^[^{}]*[0-9][^{}]*$", card.Describe()));
        }
    }

    /// <summary>As upgrades make it for one match.</summary>
    [Fact]
    public void ChangedNumbersAreTold()
    {
        var card = DatabaseManager.GetFilteredFirst<HeroEquipSkillHeader>(header => header.name == "skills/gust")!.skill!.skillDescription!;
        var skill = new SkillData
        {
            items = [new() { modificators = [new UnitsSlowdown { slowdownCoefficient = 2 }], deactivateConditionsInfo = [new SkillModificatorConditionTimeout { time = 7.5f }] }],
        };
        Assert.Matches("7.5 seconds.* 50% slower", card.Describe(skill));
    }
}
