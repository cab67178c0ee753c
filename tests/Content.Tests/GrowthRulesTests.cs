/*
 * Tests the data check for what players improve step by step: trees of skills, and levels that
 * must each be better than the one before. CheckTree plants four skills and a tree, CheckPlanted a
 * single record, and both pass them to DataCheckTests.Check.
 */
namespace Content.Tests;

public class GrowthRulesTests
{
    /// <summary>
    /// March is also the only level of each skill in CheckTree, so it has to be valid by itself.
    /// </summary>
    private const string March = """{ "rules": [{ "class": "UnitsSpeed", "factor": 1.01 }] }""",
        FasterMarch = """{ "rules": [{ "class": "UnitsSpeed", "factor": 1.02 }] }""";

    /// <summary>A valid skill tree with two starting points, 1 and 4, whose paths meet at 3.</summary>
    private const string ValidTree =
        """{ "tag": 1, "connections": [2] }, { "tag": 2, "connections": [3] }, { "tag": 3 }, { "tag": 4, "connections": [3] }, {}, {}""";

    /// <summary>
    /// Empty cells fill the grid up to 2 x 3. In the case of the skill 2, the skills 2 and 3 lead
    /// only to each other: neither is a start, and no path from 1 or 4 reaches them.
    /// </summary>
    [Theory]
    [InlineData(ValidTree, null)]
    [InlineData("""{ "tag": 1 }, { "tag": 2 }, { "tag": 3 }, { "tag": 4 }""", "2 x 3 cells are 6, and here are 4")]
    [InlineData("""{ "tag": 1, "connections": [2] }, { "tag": 2, "connections": [3] }, { "tag": 3, "connections": [2] }, { "tag": 4 }, {}, {}""",
        "The skill 2 can't be learned")]
    [InlineData("""{ "tag": 1, "connections": [5] }, { "tag": 2 }, { "tag": 3 }, { "tag": 4 }, {}, {}""",
        "The skill 5, to which this one leads, has no place")]
    [InlineData("""{ "tag": 1 }, { "tag": 2 }, { "tag": 3 }, { "tag": 4 }, { "tag": 5 }, {}""", "no HeroPassiveInfo with the clientId 5")]
    [InlineData("""{ "tag": 1 }, { "tag": 2 }, { "tag": 3 }, { "tag": 4 }, { "tag": 1 }, {}""", "The skill 1 stands in this tree already")]
    public void InvalidSkillTreesAreReported(string cells, string? error)
    {
        var errors = CheckTree(cells);
        if (error == null) Assert.Empty(errors);
        else Assert.Contains(errors, found => found.StartsWith("content/data/tree.json(2): ") && found.Contains(error));
    }

    /// <summary>
    /// The skill 4 exists but has no cell. Just one error may come, so the three skills in the tree
    /// must not be reported.
    /// </summary>
    [Fact]
    public void ASkillThatIsInNoTreeIsReported()
        => Assert.Contains("No hero has this skill", Assert.Single(CheckTree("""{ "tag": 1 }, { "tag": 2 }, { "tag": 3 }, {}, {}, {}""")));

    /// <summary>
    /// Better doesn't mean higher: in these cases it means further from 1. From 1.01 to 1.02 and
    /// from 0.9 to 0.8 is an improvement, from 0.9 to 0.95 is not. A single level without effect
    /// fails too.
    /// </summary>
    [Theory]
    [InlineData($"{March}, {FasterMarch}", true)]
    [InlineData($"{March}, {March}", false)]
    [InlineData($"{FasterMarch}, {March}", false)]
    [InlineData("""{ "rules": [] }""", false)]
    [InlineData("""{ "rules": [{ "class": "UnitsSpeed" }] }""", false)]
    [InlineData("""{ "rules": [{ "class": "Upgrade", "timeUpgradeFactor": 0.9 }] }, { "rules": [{ "class": "Upgrade", "timeUpgradeFactor": 0.8 }] }""", true)]
    [InlineData("""{ "rules": [{ "class": "Passive", "operation": "Multiply", "factorValue": 0.9 }] }, { "rules": [{ "class": "Passive", "operation": "Multiply", "factorValue": 0.95 }] }""", false)]
    public void EachSkillLevelMustBeBetterThanThePrevious(string levels, bool isValid)
        => Assert.Equal(isValid,
            !CheckPlanted($$"""{ "class": "HeroPassiveInfo", "levels": [{{levels}}] }""")
            .Any(error => error.Contains("no better than the one before")));

    [Theory]
    [InlineData("""{ "class": "PassiveSkillInfo", "factorLevels": [{ "value": 1.1 }, { "value": 1.1 }] }""", "no better than the one before")]
    [InlineData("""{ "class": "HeroEquipSkillHeader", "allowedSlot": "Slot1", "levels": [{ "level": 1 }, { "level": 2 }] }""",
        "no better than the one before")]
    [InlineData("""{ "class": "CustomRulesInfo" }""", "The list of rules is empty")]
    [InlineData("""{ "class": "HeroCustomRulesInfo", "customRulesForRanks": [{ "rank": 1 }] }""", "The rules of this rank are missing")]
    [InlineData("""{ "class": "CustomRulesInfo", "rules": [{ "class": "ModSkill" }] }""", "The card or talent that is improved is missing")]
    public void LevelsAndRulesWithoutEffectAreReported(string planted, string error)
        => Assert.Contains(CheckPlanted(planted), found => found.Contains(error));

    private static string[] CheckPlanted(string record) => DataCheckTests.Check(("planted", record));

    /// <summary>Checks a tree for four skills. The tree is 2 cells wide and 3 high.</summary>
    private static string[] CheckTree(string cells)
    {
        // The "clientId" is what the "tag" of a cell refers to. The ids 101 to 104 keep clear of
        // those in Check.
        var skills = Enumerable.Range(1, 4).Select(tag => ($"skill-{tag}", $$"""
            { "class": "HeroPassiveInfo", "id": {{tag + 100}}, "clientId": {{tag}}, "title": "Common|Ok", "description": "Common|Ok", "iconResource": "icon", "levels": [{{March}}] }
            """));
        var tree = $$"""{ "class": "HeroPassiveGraph", "grid": { "width": 2, "height": 3, "items": [{{cells}}] } }""";
        // Drops the messages that come from the made-up texts and pictures and from records that
        // nothing names. Otherwise the tests that expect no error, or a single one, would fail for
        // reasons that have nothing to do with the tree.
        return [.. DataCheckTests.Check([.. skills, ("tree", $"// a comment\n{tree}")])
            .Where(error => !error.Contains("No other record names this one") && !error.Contains("There is no picture")
                && !error.Contains("There is no text"))];
    }
}
