using Game.Tests.Online;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Learning;
using VL2.Menu;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Learning;

/// <summary>Tests for the page of skills that help all heroes, with the real server.</summary>
public sealed class PassiveSkillsPageTests : NewcomerTest
{
    /// <summary>The indexes of the tree's parts on the page, from top to bottom.</summary>
    private const int Mountains = 1, Valley = 2;

    [Fact]
    public void LearningSkillUnlocksNextSkill()
    {
        Open(runes: 45);
        driver.Click("Bunk Beds", Valley);
        driver.Click("Learn");
        driver.Run(1);
        Assert.Equal(1, player.passiveSkills.GetLevel(PassiveSkill.Bld_Village_Capacity));
        Assert.Equal(35, player.resources.runes);
        Assert.Contains("skill \"Bunk Beds\" 1/3 complete", driver.Dump());
        Assert.Contains("skill \"Strong Doors\" 0/3 glows", driver.Dump());
        driver.Run(1);
        Assert.True(WindowSystem.Current!.FindInChildren<PassiveSkillInfoComponent>()!.chosen!.node!.isAffordable);

        driver.Click("icon/scroll");
        Assert.Contains("Learned: 1 of 23", driver.Dump());
        Assert.Contains("there is room for 2 more.", driver.Dump());
    }

    /// <summary>The page stays at the learned skill only in the first part of the tree.</summary>
    [Theory]
    [InlineData(15, 0, "Bunk Beds", Valley, true)]
    [InlineData(60, 1, "Bunk Beds", Mountains, false)]
    public void ThePageStaysAtALearnedSkillIfNothingElseIsAvailable(int runes, int learned, string skill, int part, bool stays)
    {
        Open(runes, learned);
        driver.Settle();
        driver.Click(skill, part);
        driver.Click("Learn");
        driver.Run(3);
        Assert.InRange(player.resources.runes, 0, runes - 1);
        var seen = WindowSystem.Current!.FindInChildren<PassiveSkillInfoComponent>()!.chosen!.node!;
        Assert.Equal((stays, false), (Localization.Get(seen.info.GetTitle()) == skill, seen.isAffordable));
    }

    [Fact]
    public void SkillNamesPartWithItsNextLevel()
    {
        Open(runes: 0, learned: 1);
        driver.Click("icon/down");
        driver.Settle();
        driver.Click("Clear Mind", Valley);
        Assert.Contains("Its next level waits here: The mountains", driver.Dump());
    }

    [Theory]
    [InlineData(500, 1, true)]
    [InlineData(0, 1, false)]
    [InlineData(500, 0, false)] // no skill is learned yet
    public void TheListOfAllSkillsMarksThoseThatThePlayerCanLearnFurther(int runes, int learned, bool isMarked)
    {
        Open(runes, learned);
        driver.Click("icon/scroll");
        Assert.Equal(isMarked, driver.Dump().Contains("sign/upgrade", StringComparison.Ordinal));
    }

    [Fact]
    public void ResettingTreeReturnsAllRunes()
    {
        Open(runes: 5, learned: 1);
        driver.Click("icon/scroll");
        driver.Click("Start over");
        driver.Settle();
        driver.Click("Start over");
        driver.Run(1);
        Assert.Equal((5 + 8 * 10 + 15 * 120, 0), (player.resources.runes, player.passiveSkills.GetLevel(PassiveSkill.Skill_Speed_Energy)));
        Assert.False(WindowSystem.IsOpen<PassiveSkillTreeFullStatsScreen>());
    }

    [Fact]
    public void UnavailableSkillShowsWhatIsMissing()
    {
        Open(runes: 5);
        driver.Click("Nimble Archers", Valley);
        Assert.Contains("First learn one that leads here: Clear Mind", driver.Dump());
        driver.Click("Clear Mind", Valley);
        driver.Click("Learn");
        driver.Settle();
        Assert.True(WindowSystem.IsOpen<ResourceFinderScreen>());
        Assert.Equal(0, player.passiveSkills.GetLevel(PassiveSkill.Skill_Speed_Energy));
    }

    /// <summary>The reward is also given if everything was learned before the page opened.</summary>
    [Theory]
    [InlineData(PassiveSkill.Unit_Speed)]
    [InlineData(null)]
    public void ACompletePartGivesItsRewardOnceAndLeadsToTheNext(PassiveSkill? missing)
    {
        Open(runes: 70, learned: 1, missing, hasReward: false);
        if (missing != null) driver.Click("Learn");
        driver.Run(2);
        Assert.Equal([1, 0, 0, 0, 0, 0, 0, 0], player.passiveSkills.data.awardsAcquired!);
        for (var press = 0; press < 20 && WindowSystem.IsOpen<OpenChestScreen>(); press++)
        {
            driver.ClickAt(new(640, 655));
            driver.Run(1);
        }
        driver.Click("Clear Mind", Mountains);
        Assert.Contains("\u00a0→\u00a0", driver.Dump());
    }

    /// <summary>Otherwise a player who has moved on could pay for a skill that isn't visible.</summary>
    [Fact]
    public void ChangingThePartSelectsASkillThere()
    {
        Open(runes: 500);
        driver.Click("icon/up");
        driver.Settle();
        var chosen = WindowSystem.Current!.FindInChildren<PassiveSkillInfoComponent>()!.chosen!;
        Assert.True(chosen.FindInParents<ScrollComponent>()!.placeOnStage.Contains(chosen.placeOnStage.center));
    }

    [Fact]
    public void KeysReachEverySkillOfAllParts()
    {
        Open(runes: 0);
        var skills = WindowSystem.Current!.FindAllInChildren<PassiveSkillGraphItemComponent>().ToArray();
        Assert.Equal(skills.Length, driver.FindReached(skills[^1]).Count);
    }

    /// <summary>Opens the page of a player who knows it already.</summary>
    /// <param name="missing">A skill that isn't learned yet.</param>
    /// <param name="hasReward">Whether the reward of the valley was taken before.</param>
    private void Open(int runes, int learned = 0, PassiveSkill? missing = null, bool hasReward = true)
    {
        server.Change(player.serverUserId, person =>
        {
            person.balance[Currency.Runes] = runes;
            Array.Fill(person.tree.levels, learned);
            if (missing is { } skill) person.tree.levels[(int)skill] = 0;
            person.tree.taken = hasReward ? [1] : [];
            (person.tree.paidRunes, person.tree.paidGold) = (null, null); // null: paid at the current price
        });
        OpenFromStart(FeatureId.Knowledge);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Click("Knowledge");
        driver.Settle();
    }
}
