namespace Content.Tests;

public class AbTestRecordTests
{
    /// <summary>If an A/B test could change more, players of the same match would play by different rules.</summary>
    [Theory]
    [InlineData("CustomRulesInfo", true)]
    [InlineData("TipInfo", false)]
    public void OnlyRecordsWithoutEffectOnMatchesMayDependOnAbTest(string type, bool isError)
    {
        var errors = DataCheckTests.Check(("some", $$"""{ "class": "{{type}}", "id": 99, "splitTestCheck": true, "splitTest": "RicherDays" }"""));
        Assert.Equal(isError, Array.Exists([.. errors], error => error.Contains("can't depend on a test")));
    }
}
