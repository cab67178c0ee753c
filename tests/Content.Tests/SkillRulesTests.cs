using System.Text.Json.Nodes;

namespace Content.Tests;

public class SkillRulesTests
{
    /// <summary>A valid skill, which slows down all units for a second.</summary>
    private const string Valid = """
        {
          "id": 13, "clientId": 1,
          "skillDescription": { "id": 14, "skillResource": { "id": 15, "clientId": 1, "items": [{
            "isSpendsEnergy": true,
            "filter": { "class": "SkillUnitsFilter" },
            "deactivateConditionsInfo": [{ "class": "SkillModificatorConditionTimeout", "time": 1 }],
            "modificators": [{ "class": "UnitsSlowdown" }]
          }] } }
        }
        """;

    private const string Element = "skillDescription.skillResource.items.0", Filter = $"{Element}.filter", Effect = $"{Element}.modificators.0";

    [Theory]
    [InlineData("skillDescription.skillResource.excludeSkillsTypes", """["Freeze"]""", "has no effect without a \"botSkill\"")]
    [InlineData($"{Element}.isSpendsEnergy", "false", "others are never cast")]
    [InlineData($"{Element}.deactivateConditionsInfo", "[]", "needs a condition that ends it")]
    [InlineData($"{Element}.deactivateConditionsInfo", """[{ "class": "SkillModificatorConditionMapClick" }]""", "This condition is never met")]
    [InlineData(Filter, "null", "acts on units, but the filter of its skill finds nobody")]
    [InlineData(Filter, """{ "class": "SkillPointsFilter" }""", "acts on units, but the filter of its skill finds buildings")]
    [InlineData(Effect, """{ "class": "PointsWarChains" }""", "acts on buildings, but the filter of its skill finds units")]
    [InlineData(Effect,
        """{ "class": "PointsWarChains", "ignoreSkillFilter": true, "executeFilterEnabled": true, "executeFilter": { "class": "SkillPlayersFilter" } }""", "its own filter finds players")]
    [InlineData($"{Effect}.slowdownCoefficient", "0", "must be above 0")]
    [InlineData($"{Effect}.chance", "true", "The chance must be above 0")]
    [InlineData($"{Effect}.additionalActivationDelay", "-1", "The delay can't be negative")]
    [InlineData($"{Effect}.executeFilterEnabled", "true", "belong together")]
    [InlineData($"{Effect}.ignoreSkillFilter", "true", "no effect without an \"executeFilter\"")]
    [InlineData($"{Effect}.skillCopier", """{ "class": "SkillFilterRangeCopier" }""", "does nothing without \"ignoreSkillFilter\"")]
    [InlineData($"{Filter}.inRange", "0", "range of 0")]
    [InlineData($"{Filter}.ringWidth", "5", "needs an \"inRange\"")]
    [InlineData($"{Filter}.checkInRect", "true", "needs a width and a height")]
    [InlineData(Filter, """{ "class": "SkillZoneFilter" }""", "The type of zone is missing")]
    [InlineData("mods", """[{ "class": "SkillUnitsSpeed", "value": 0 }]""", "With what this level changes: slowdownCoefficient must be above 0")]
    [InlineData("mods", """[{ "class": "SkillChance", "value": 1 }]""", "no effect on the skill")]
    [InlineData("replaceModificators", """[{ "class": "UnitsFreeze" }]""", "no effect of this type")]
    public void InvalidSkillsAreReported(string place, string json, string error) => Assert.Contains(error, Assert.Single(Check(place, json)));

    [Theory]
    [InlineData("inRange", "0", "range of 0")]
    [InlineData("checkInRect", "true", "within a range only")]
    [InlineData("typeFilter", "\"None\"", "No building is of this type")]
    [InlineData("levelFrom", "3", "can't be lower than \"levelFrom\"")]
    [InlineData("maxAmount", "0", "never finds any")]
    public void InvalidBuildingFiltersAreReported(string field, string json, string error)
    {
        var effect =
            $$"""{ "class": "UnitsAddSmithyLevel", "pointsFilter": { "class": "SkillPointsFilter", "levelTo": 2, "{{field}}": {{json}} } }""";
        Assert.Contains(error, Assert.Single(Check(Effect, effect)));
    }

    [Fact]
    public void AValidSkillHasNoErrors() => Assert.Empty(Check("mods", """[{ "class": "SkillUnitsSpeed", "value": 2 }]"""));

    [Theory]
    [InlineData("Dream", "Slot1", false)]
    [InlineData("Dream", "None", true)]
    [InlineData("Freeze", "Slot1", true)]
    public void EquippableCardNeedsBotSkillThatAiKnows(string kind, string slot, bool isValid)
        => Assert.Equal(isValid, !Check("skillDescription.skillResource.botSkill", $"\"{kind}\"", slot).Any());

    [Theory]
    [InlineData("SkillUnitsSpeed", true)]
    [InlineData("SkillRange", false)]
    public void SkillUpgradeWithoutTextIsReported(string upgrade, bool isNameless)
        => Assert.Equal(isNameless,
            Check("mods", $$"""[{ "class": "{{upgrade}}", "value": 2 }]""", "Slot1").Any(error => error.Contains($"Upgrade|{upgrade}")));

    private static IEnumerable<string> Check(string place, string json, string slot = "None")
    {
        var (card, steps) = (JsonNode.Parse(Valid)!, place.Split('.'));
        var at = card;
        foreach (var step in steps[..^1]) at = int.TryParse(step, out var index) ? at![index] : at![step];
        if (int.TryParse(steps[^1], out var last)) at![last] = JsonNode.Parse(json);
        else at![steps[^1]] = JsonNode.Parse(json);
        return DataCheckTests.Check(("planted",
            $$"""{ "class": "HeroEquipSkillHeader", "id": 12, "clientId": 1, "allowedSlot": "{{slot}}", "levels": [{ "level": 1, "skill": {{card.ToJsonString()}} }] }"""));
    }
}
