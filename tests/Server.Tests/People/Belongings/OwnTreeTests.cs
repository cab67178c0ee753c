using Server.Economy;
using Server.People;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class OwnTreeTests
{
    private readonly Life life = new();

    public OwnTreeTests()
    {
        var tiers = life.economy.accountTree.branches[0].tiers;
        (tiers[0].runes, tiers[1].runes) = (10, 60);
        life.Open(FeatureId.PlayerLevel);
    }

    /// <summary>The skills that can be learned in the first tier. One of them is at the start, another comes after it.</summary>
    [Theory]
    [InlineData(PassiveSkill.Bld_Village_Capacity, 1, 10, null)]
    [InlineData(PassiveSkill.Bld_Village_Capacity, 1, 9, ErrorCode.NOT_ENOUGH_MONEY)]
    [InlineData(PassiveSkill.Bld_Village_Capacity, 2, 99, ErrorCode.VALIDATION)]
    [InlineData(PassiveSkill.Bld_Defence_Village, 1, 99, ErrorCode.NOT_AVAILABLE)]
    [InlineData(PassiveSkill.Skill_Charges, 1, 99, ErrorCode.NOT_FOUND)]
    public void OnlyWhatIsOpenCanBeLearned(PassiveSkill skill, int level, int runes, ErrorCode? expected)
    {
        life.Change(person => person.balance[Currency.Runes] = runes);
        if (expected is { } refusal) Assert.Equal(refusal, life.player.Fail(Calls.Skills.Learn, Learn(skill, level)));
        else Assert.Equal(1, life.player.Call(Calls.Skills.Learn, Learn(skill, level)).skills![(int)skill]);
        Assert.Equal(expected == null ? runes - 10 : runes, life[Currency.Runes]);
    }

    [Fact]
    public void ACompleteTierOpensTheNextAndBringsItsRewardOnce()
    {
        life.Change(person => person.balance[Currency.Runes] = 8 * 10 + 60);
        foreach (var skill in life.economy.accountTree.branches[0].skills)
        {
            Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Skills.TakeTierReward, new TierAwardRequestTO { tierId = 1 }));
            life.player.Call(Calls.Skills.Learn, Learn(skill.name, 1));
        }
        Assert.Equal(12, life.player.Call(Calls.Skills.TakeTierReward, new TierAwardRequestTO { tierId = 1 }).drops![0].chestId);
        Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Skills.TakeTierReward, new TierAwardRequestTO { tierId = 1 }));
        life.player.Call(Calls.Skills.Learn, Learn(PassiveSkill.Bld_Village_Capacity, 2));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Skills.Learn, Learn(PassiveSkill.Bld_Village_Capacity, 3)));
    }

    [Fact]
    public void RunesThatTheTreeCannotUseBecomeGoldAndAllComeBackForANewChoice()
    {
        var tree = life.economy.accountTree;
        life.Change(person =>
        {
            foreach (var branch in tree.branches)
                foreach (var skill in branch.skills) person.tree.levels[(int)skill.name] = branch.tiers.Length;
            person.tree.levels[(int)PassiveSkill.Bld_Village_Capacity]--;
            (person.tree.paidRunes, person.tree.paidGold) = (null, null);
            (person.balance[Currency.Runes], person.balance[Currency.Gold], person.experience) = (tree.branches[0].tiers[^1].runes - 4, 0, 199);
        });
        life.Play();
        Assert.Equal((100 + life.economy.worth.GetGold(new Runes { count = 6 }), 4),
            Assert.Single(life.profile.levelUps!) is var level ? (level.gold, level.runes) : default);
        Assert.Equal((tree.branches[0].tiers[^1].runes, 20 + 100 + life.economy.worth.GetGold(new Runes { count = 6 })),
            (life[Currency.Runes], life[Currency.Gold]));
        var gold = life[Currency.Gold];
        life.player.Call(Calls.Skills.Forget);
        Assert.Equal((tree.runes, 0), (life[Currency.Runes], life.profile.passive!.skills!.Sum()));
        Assert.Equal(gold + 15 * (300 + 700 + 1200 + 3000 + 4000), life[Currency.Gold]);
    }

    [Theory]
    [InlineData(5, 10)]
    [InlineData(10, 0)]
    [InlineData(30, 0)] // nobody pays afterwards, or gets back more than was paid
    public void WhatACheaperTreeWouldHaveSavedComesBackOnce(int price, int expected)
    {
        life.Change(person => person.balance[Currency.Runes] = 20);
        life.player.Call(Calls.Skills.Learn, Learn(PassiveSkill.Bld_Village_Capacity, 1));
        life.player.Call(Calls.Skills.Learn, Learn(PassiveSkill.Bld_Defence_Village, 1));
        life.economy.accountTree.branches[0].tiers[0].runes = price;
        Assert.Equal(expected > 0, life.profile.drops!.Any(drop => drop.skillsRebalance == true && Life.Count(drop, Currency.Runes) == expected));
        Assert.Equal(expected, life[Currency.Runes]);
        life.player.Call(Calls.Skills.Forget);
        Assert.Equal(20, life[Currency.Runes]);
        Assert.Empty(life.profile.drops!);
    }

    /// <summary>The reward may have been smaller when the player claimed it.</summary>
    [Fact]
    public void AnIncreasedRewardOfATierIsPaidLater()
    {
        life.Change(person => person.tree.taken = [1, 2]);
        var brought = life.profile.drops!.Where(drop => drop.isForTree == true).SelectMany(drop => drop.slots!).ToArray();
        Assert.Equal([GiftType.Avatar, GiftType.Border], brought.Select(cargo => (GiftType)cargo.type));
        Assert.DoesNotContain(life.profile.drops!, drop => drop.isForTree == true);
    }

    [Fact]
    public void ASkillThatLeavesTheTreeIsForgottenForItsRunes()
    {
        life.Change(person => person.balance[Currency.Runes] = 20);
        life.player.Call(Calls.Skills.Learn, Learn(PassiveSkill.Bld_Village_Capacity, 1));
        life.player.Call(Calls.Skills.Learn, Learn(PassiveSkill.Bld_Defence_Village, 1));
        var first = life.economy.accountTree.branches[0];
        life.economy.accountTree = new() { branches = [new() { skills = [first.skills[0]], tiers = first.tiers }] };
        Assert.Equal((1, 10), (life.profile.passive!.skills!.Sum(), life[Currency.Runes]));
    }

    /// <summary>
    /// The game shows the gold before chests are opened. The skill also applies to gold that replaces items which aren't available yet.
    /// </summary>
    [Fact]
    public void AllGoldInChestsGrowsWithTheSkillForIt()
    {
        var (few, many) = (Open(0), Open(3));
        Assert.Equal(MathF.Round(few * life.player.server.records.FindPassiveSkill(PassiveSkill.Chest_Gold)!.GetFactor(3)), many);

        int Open(int level)
        {
            life.Change(person => (person.chests, person.chance, person.tree.levels[(int)PassiveSkill.Chest_Gold]) = ([ChestKind.Trunk], 7, level));
            return Life.Count(life.player.Call(Calls.Rewards.OpenCargo, new IdTO()).drop!, Currency.Gold);
        }
    }

    private static SkillPassiveTO Learn(PassiveSkill skill, int level) => new() { skillId = (int)skill, level = level };
}
