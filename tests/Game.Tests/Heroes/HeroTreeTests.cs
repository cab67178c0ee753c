using Game.Tests.Learning;
using Game.Tests.Online;
using Stage.Input;
using Stage.Windows;
using VL2.Heroes;
using VL2.Learning;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Heroes;

/// <summary>Tests for the skill trees of heroes, with the real server.</summary>
public sealed class HeroTreeTests : NewcomerTest
{
    private const int Icewright = 2;

    [Fact]
    public void TreePointsBuySkillLevelsAndUnlockNextSkill()
    {
        var skills = Open(Icewright, level: 3);
        var next = skills.First(skill => skill.node!.prev.Count == 1);
        driver.Click(next);
        Assert.Contains("First learn what leads here", driver.Dump());
        driver.Click(skills.Single(skill => skill.node == next.node!.prev[0]));
        for (var press = 0; press < 2; press++)
        {
            driver.Click("Learn");
            driver.Run(1);
        }
        Assert.Equal((2, 0), (next.node!.prev[0].level, player.GetHeroItem(Icewright)!.skills.passiveTreePoints));
        Assert.True(next.node.isUnlocked);

        driver.Click("Learn");
        driver.Settle();
        Assert.Contains("Each new level of this hero", driver.Dump());
        Assert.DoesNotContain("A reward waits for you", driver.Dump()); // the reward wouldn't give points
        Assert.Equal(2, next.node.prev[0].level);
    }

    [Fact]
    public void EnterSelectsLearnButtonAndLeftReturnsToSkill()
    {
        WindowInput.Select(Open(Icewright, level: 3)[0]);
        driver.Key(Key.Enter);
        Assert.IsType<CostButtonComponent>(WindowInput.Selected);
        driver.Key(Key.Left);
        Assert.IsType<PassiveSkillGraphItemComponent>(WindowInput.Selected);
    }

    [Fact]
    public void KeysReachEverySkillOfEveryTree()
    {
        foreach (var hero in HeroesManager.GetItems())
        {
            var skills = Open(hero.clientId, level: 1);
            Assert.Equal(skills.Length, driver.FindReached(skills[0]).Count);
            WindowSystem.HideAll();
        }
    }

    private PassiveSkillGraphItemComponent[] Open(int hero, int level)
    {
        server.Change(player.serverUserId, person => person.heroes.Find(owned => owned.clientId == hero)?.level = level);
        player.Refresh(ProfileRequestMask.Heroes);
        driver.Run(1);
        var screen = WindowSystem.Show<HeroSkillTreeScreen>(screen => screen.OnParametersPass(pictures, hero))!;
        driver.Settle();
        return [.. screen.FindAllInChildren<PassiveSkillGraphItemComponent>()];
    }
}
