using VL2.Content;

namespace Content.Tests;

public class ContentCheckTests
{
    /// <summary>What only scenes ask for in vain isn't looked for here: tests of the gallery look at each of them.</summary>
    [Fact]
    public void AllRecordsTablesAndSoundsCanBeReadAndNothingIsMissing()
        => Assert.Empty(ContentCheck.RunData(typeof(Server.GameServer).Assembly).Concat(ContentCheck.CheckSounds()));

    /// <summary>Effects, upgrades, filters, kinds of rules and their conditions: each is somewhere in a battle that people can have.</summary>
    [Fact]
    public void PlayersCanMeetAllThatSkillsAndRulesAreMadeOf() => Assert.Empty(EffectUse.FindUnmet());
}
