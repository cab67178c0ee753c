using VL2.Content;

namespace Content.Tests;

public class ContentCheckTests
{
    /// <summary>This doesn't look for missing content that only scenes ask for: the gallery's tests check each scene.</summary>
    [Fact]
    public void RecordsTablesAndSoundsHaveNoErrors()
        => Assert.Empty(ContentCheck.RunData(typeof(Server.GameServer).Assembly).Concat(ContentCheck.CheckSounds()));

    /// <summary>If the records are valid, the error must be in the code. In this case, the message also says where.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ScenesWithTheSameErrorAreReportedOnce(bool areRecordsValid)
    {
        string[] messages
            = [.. ContentCheck.DescribeBroken([("a", Fail("No house")), ("b", Fail("No tower")), ("c", Fail("No house"))], areRecordsValid)];
        Assert.Collection(messages, first => Assert.Matches("^2 scenes can't be shown, the first is a: .*No house", first),
            second => Assert.Matches("^The scene b can't be shown: .*No tower", second));
        Assert.All(messages, text => Assert.Equal(areRecordsValid, text.Contains(nameof(Fail))));
    }

    /// <summary>Each effect, upgrade, filter, kind of rule and condition must occur in a battle that players can have.</summary>
    [Fact]
    public void EveryEffectAndConditionOccursInSomeBattle() => Assert.Empty(UnusedEffectCheck.FindUnmet());

    private static Exception Fail(string message)
        => Assert.Throws<InvalidOperationException>((Action)(() => throw new InvalidOperationException(message)));
}
