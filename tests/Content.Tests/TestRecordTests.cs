namespace Content.Tests;

public class TestRecordTests
{
    /// <summary>If a split test could change more, players of the same match would play by different rules.</summary>
    [Theory]
    [InlineData("CustomRulesInfo", true)]
    [InlineData("TipInfo", false)]
    public void OnlyWhatDecidesNoMatchCanDependOnATest(string type, bool isFault)
    {
        var faults = DataCheckTests.Check(("some", $$"""{ "class": "{{type}}", "id": 99, "splitTestCheck": true, "splitTest": "RicherDays" }"""));
        Assert.Equal(isFault, Array.Exists([.. faults], fault => fault.Contains("can't depend on a test")));
    }
}
