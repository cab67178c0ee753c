using Server.Economy;
using Server.People;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class AccountSkillTreeTests
{
    private readonly PlayerSimulation simulation = new();

    public AccountSkillTreeTests()
    {
        var tiers = simulation.economy.accountTree.branches[0].tiers;
        (tiers[0].runes, tiers[1].runes) = (10, 60);
        simulation.Open(FeatureId.PlayerLevel);
    }

    /// <summary>The skills that can be learned in the first tier. One of them is at the start, another comes after it.</summary>
    [Theory]
    [InlineData(PassiveSkill.Bld_Village_Capacity, 1, 10, null)]
    [InlineData(PassiveSkill.Bld_Village_Capacity, 1, 9, ErrorCode.NOT_ENOUGH_MONEY)]
    [InlineData(PassiveSkill.Bld_Village_Capacity, 2, 99, ErrorCode.VALIDATION)]
    [InlineData(PassiveSkill.Bld_Defence_Village, 1, 99, ErrorCode.NOT_AVAILABLE)]
    [InlineData(PassiveSkill.Skill_Charges, 1, 99, ErrorCode.NOT_FOUND)]
    public void OnlyUnlockedAffordableSkillsCanBeLearned(PassiveSkill skill, int level, int runes, ErrorCode? expected)
    {
        simulation.Change(person => person.balance[Currency.Runes] = runes);
        if (expected is { } refusal) Assert.Equal(refusal, simulation.player.Fail(Calls.Skills.Learn, Learn(skill, level)));
        else Assert.Equal(1, simulation.player.Call(Calls.Skills.Learn, Learn(skill, level)).skills![(int)skill]);
        Assert.Equal(expected == null ? runes - 10 : runes, simulation[Currency.Runes]);
    }

    [Fact]
    public void ACompleteTierOpensTheNextAndBringsItsRewardOnce()
    {
        simulation.Change(person => person.balance[Currency.Runes] = 8 * 10 + 60);
        foreach (var skill in simulation.economy.accountTree.branches[0].skills)
        {
            Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Skills.TakeTierReward, new TierAwardRequestTO { tierId = 1 }));
            simulation.player.Call(Calls.Skills.Learn, Learn(skill.name, 1));
        }
        Assert.Equal(12, simulation.player.Call(Calls.Skills.TakeTierReward, new TierAwardRequestTO { tierId = 1 }).drops![0].chestId);
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Skills.TakeTierReward, new TierAwardRequestTO { tierId = 1 }));
        simulation.player.Call(Calls.Skills.Learn, Learn(PassiveSkill.Bld_Village_Capacity, 2));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Skills.Learn, Learn(PassiveSkill.Bld_Village_Capacity, 3)));
    }

    [Fact]
    public void ExcessRunesBecomeGoldAndAResetRefundsTheTree()
    {
        var tree = simulation.economy.accountTree;
        simulation.Change(person =>
        {
            foreach (var branch in tree.branches)
                foreach (var skill in branch.skills) person.tree.levels[(int)skill.name] = branch.tiers.Length;
            person.tree.levels[(int)PassiveSkill.Bld_Village_Capacity]--;
            (person.tree.paidRunes, person.tree.paidGold) = (null, null);
            (person.balance[Currency.Runes], person.balance[Currency.Gold], person.experience) = (tree.branches[0].tiers[^1].runes - 4, 0, 199);
        });
        simulation.Play();
        Assert.Equal((100 + simulation.economy.worth.GetGold(new Runes { count = 6 }), 4),
            Assert.Single(simulation.profile.levelUps!) is var level ? (level.gold, level.runes) : default);
        Assert.Equal((tree.branches[0].tiers[^1].runes, 20 + 100 + simulation.economy.worth.GetGold(new Runes { count = 6 })),
            (simulation[Currency.Runes], simulation[Currency.Gold]));
        var gold = simulation[Currency.Gold];
        simulation.player.Call(Calls.Skills.ResetTree);
        Assert.Equal((tree.runes, 0), (simulation[Currency.Runes], simulation.profile.passive!.skills!.Sum()));
        Assert.Equal(gold + 15 * (300 + 700 + 1200 + 3000 + 4000), simulation[Currency.Gold]);
    }

    [Theory]
    [InlineData(5, 10)]
    [InlineData(10, 0)]
    [InlineData(30, 0)] // nobody pays afterwards, or gets back more than was paid
    public void CheaperTreeRefundsTheDifferenceOnce(int price, int expected)
    {
        simulation.Change(person => person.balance[Currency.Runes] = 20);
        simulation.player.Call(Calls.Skills.Learn, Learn(PassiveSkill.Bld_Village_Capacity, 1));
        simulation.player.Call(Calls.Skills.Learn, Learn(PassiveSkill.Bld_Defence_Village, 1));
        simulation.economy.accountTree.branches[0].tiers[0].runes = price;
        Assert.Equal(expected > 0,
            simulation.profile.drops!.Any(drop => drop.skillsRebalance == true && PlayerSimulation.Count(drop, Currency.Runes) == expected));
        Assert.Equal(expected, simulation[Currency.Runes]);
        simulation.player.Call(Calls.Skills.ResetTree);
        Assert.Equal(20, simulation[Currency.Runes]);
        Assert.Empty(simulation.profile.drops!);
    }

    /// <summary>The reward may have been smaller when the player claimed it.</summary>
    [Fact]
    public void AnIncreasedRewardOfATierIsPaidLater()
    {
        simulation.Change(person => person.tree.taken = [1, 2]);
        var brought = simulation.profile.drops!.Where(drop => drop.isForTree == true).SelectMany(drop => drop.slots!).ToArray();
        Assert.Equal([GiftType.Avatar, GiftType.Border], brought.Select(cargo => (GiftType)cargo.type));
        Assert.DoesNotContain(simulation.profile.drops!, drop => drop.isForTree == true);
    }

    [Fact]
    public void SkillRemovedFromTheTreeIsRefunded()
    {
        simulation.Change(person => person.balance[Currency.Runes] = 20);
        simulation.player.Call(Calls.Skills.Learn, Learn(PassiveSkill.Bld_Village_Capacity, 1));
        simulation.player.Call(Calls.Skills.Learn, Learn(PassiveSkill.Bld_Defence_Village, 1));
        var first = simulation.economy.accountTree.branches[0];
        simulation.economy.accountTree = new() { branches = [new() { skills = [first.skills[0]], tiers = first.tiers }] };
        Assert.Equal((1, 10), (simulation.profile.passive!.skills!.Sum(), simulation[Currency.Runes]));
    }

    /// <summary>
    /// The game shows the gold before chests are opened. The skill also applies to gold that replaces items which aren't available yet.
    /// </summary>
    [Fact]
    public void ChestGoldSkillIncreasesAllGoldInChests()
    {
        var (few, many) = (Open(0), Open(3));
        Assert.Equal(MathF.Round(few * simulation.player.server.records.FindPassiveSkill(PassiveSkill.Chest_Gold)!.GetFactor(3)), many);

        int Open(int level)
        {
            simulation.Change(person => (person.chests, person.chance, person.tree.levels[(int)PassiveSkill.Chest_Gold]) = ([ChestKind.Trunk], 7,
                level));
            return PlayerSimulation.Count(simulation.player.Call(Calls.Rewards.OpenCargo, new OpenCargoTO()).drop!, Currency.Gold);
        }
    }

    private static SkillPassiveTO Learn(PassiveSkill skill, int level) => new() { skillId = (int)skill, level = level };
}
