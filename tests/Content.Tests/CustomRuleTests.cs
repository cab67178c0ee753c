/*
 * Tests what the data check says about single rules of a battle. Each case is the JSON of one
 * rule, which the test wraps in a record and gives to DataCheckTests.Check, together with a part
 * of the message that it expects.
 */
namespace Content.Tests;

public class CustomRuleTests
{
    /// <summary>
    /// A field without braces, as it is inserted into the object of a rule. With it, the case of
    /// UseSkill is about the missing skill; the case without a time slot expects "30 times a
    /// second".
    /// </summary>
    private const string OneSecond = """ "timeSlots": { "items": [{ "checkTime": true, "from": 1000, "to": 1000 }] } """;

    /// <param name="error">What is wrong with the rule; null if it works.</param>
    [Theory]
    [InlineData("""{ "class": "UnitsSpeed", "factor": 1.1 }""", null)]
    [InlineData("""{ "class": "UnitsSpeed" }""", "This rule has no effect")]
    [InlineData("""{ "class": "UnitsSpeed", "factor": 0 }""", "Factors must be above 0")]
    [InlineData("""{ "class": "PlayerSkillsCooldown", "cooldownFactor": -1 }""", "Factors must be above 0")]
    [InlineData("""{ "class": "VillageDefense", "factor": 1.1 }""", "Which kinds of buildings?")]
    [InlineData("""{ "class": "Production", "factor": 1.1 }""", "The second number must be higher")]
    [InlineData("""{ "class": "Production", "factor": 1.1, "range": [0, 50] }""", null)]
    [InlineData("""{ "class": "Passive", "factorValue": 0.1 }""", null)]
    [InlineData("""{ "class": "Passive", "operation": "Multiply" }""", "Factors must be above 0")]
    [InlineData("""{ "class": "Passive", "operation": "Multiply", "factorValue": 1 }""", "This rule has no effect")]
    [InlineData("""{ "class": "PlayerEnergyOnStart" }""", "This rule has no effect")]
    [InlineData("""{ "class": "PlayerEnergy", "add": 5 }""", "need each other")]
    [InlineData("""{ "class": "RandomUpgrade" }""", null)]
    [InlineData("""{ "class": "AllowedTypes", "allowedTypes": "House" }""", null)]
    [InlineData("""{ "class": "AllowedTypes", "allowedTypes": "House", "autoConvertOnCatch": true }""", "Which kinds of buildings?")]
    [InlineData("""{ "class": "RandomUpgrade", "timeSlots": { "items": [{ "checkTime": true, "from": 9 }] } }""", "can't be before")]
    [InlineData($$"""{ "class": "UseSkill", {{OneSecond}} }""", "Which skill?")]
    [InlineData("""{ "class": "UseSkill", "skill": { "id": 3 } }""", "30 times a second")]
    public void InvalidRulesAreReported(string rule, string? error)
    {
        // The id 99 keeps clear of 1, 2 and 9, which the records that Check adds have.
        var errors = DataCheckTests.Check(("rules", $$"""{ "class": "CustomRulesInfo", "id": 99, "rules": [{{rule}}] }"""));
        // An expected message may stand among others. A valid rule allows only the one message
        // that comes because nothing names the planted record.
        if (error != null) Assert.Contains(errors, found => found.Contains(error));
        else Assert.DoesNotContain(errors, found => !found.Contains("No other record names this one"));
    }
}
