using VL2.Content;

namespace Content.Tests;

public class ContentCheckTests
{
    /// <summary>What only scenes ask for in vain isn't looked for here: tests of the gallery look at each of them.</summary>
    [Fact]
    public void AllRecordsTablesAndSoundsCanBeReadAndNothingIsMissing()
        => Assert.Empty(ContentCheck.RunData(typeof(Server.GameServer).Assembly).Concat(ContentCheck.CheckSounds()));

    /// <summary>Where records are sound the fault is in the code, and then it helps to know where.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ScenesThatFailAlikeAreToldOnce(bool areRecordsSound)
    {
        var told = ContentCheck.DescribeBroken([("a", Fail("No house")), ("b", Fail("No tower")), ("c", Fail("No house"))], areRecordsSound).ToArray();
        Assert.Collection(told, first => Assert.Matches("^2 scenes can't be shown, the first is a: .*No house", first),
            second => Assert.Matches("^The scene b can't be shown: .*No tower", second));
        Assert.All(told, text => Assert.Equal(areRecordsSound, text.Contains(nameof(Fail))));
    }

    /// <summary>Effects, upgrades, filters, kinds of rules and their conditions: each is somewhere in a battle that people can have.</summary>
    [Fact]
    public void PlayersCanMeetAllThatSkillsAndRulesAreMadeOf() => Assert.Empty(EffectUse.FindUnmet());

    private static Exception Fail(string message)
        => Assert.Throws<InvalidOperationException>((Action)(() => throw new InvalidOperationException(message)));
}
