using VL2.Content;

namespace Content.Tests;

public class ContentCheckTests
{
    /// <summary>What scenes ask for in vain is found where each of them is looked at.</summary>
    [Fact]
    public void AllRecordsTablesAndSoundsCanBeReadAndNothingIsMissing()
        => Assert.Empty(ContentCheck.RunData(typeof(Server.GameServer).Assembly).Concat(ContentCheck.CheckSounds()));

    /// <summary>Effects, upgrades, filters, kinds of rules and their conditions: each is somewhere in a battle that people can have.</summary>
    [Fact]
    public void PlayersCanMeetAllThatSkillsAndRulesAreMadeOf() => Assert.Empty(EffectUse.FindUnmet());
}
