/*
 * Checks how two players of unequal strength are evened out before a match. The test describes
 * both, hands them to StrengthBalancer with the strength values of the economy data, and compares
 * the results in the order in which the players went in.
 */
using Server.Battles.Matchmaking;
using Server.Economy;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Tests.Battles.Matchmaking;

public sealed class StrengthBalancerTests
{
    [Fact]
    public void BalancedPlayersHaveNearlyEqualStrength()
    {
        var grown = Describe(level: 30, rank: 3, [5, 1], [new(1, 3), new(2, 2), new(3, 1)], tree: [3, 3, 2], bonuses: [1, 1, 2, 3]);
        var other = Describe(level: 10, rank: 2, [2, 4], [new(7, 3), new(8, 1)], tree: [1, 0], bonuses: [3, 1]);
        var even = new StrengthBalancer([grown, other], EconomyReader.Load().heroes.strength).all;
        // Level 30 falls to 11, one above the other's 10, while rank 3 falls to exactly 2.
        Assert.Equal([(11, 2), (10, 2)], even.Select(user => (user.hero.level, user.hero.rank)));
        // Both have 6 card levels before and 7 after, so low cards rise as well: 5 and 1 become 4
        // and 3.
        Assert.Equal([[4, 3], [3, 4]], even.Select(user => user.hero.skills!.Select(card => card.level)));
        Assert.Equal([[new(1, 2), new(2, 1), new(3, 1)], [new(7, 3), new(8, 1)]], even.Select(user => user.hero.passiveSkills));
        Assert.Equal([[1, 0, 0], [1, 0]], even.Select(user => user.battlePassiveSkills));
        // Only bonuses that both have remain, each once: 2 is dropped and the double 1 counts
        // once.
        Assert.Equal(["1 3", "1 3"], even.Select(user => string.Join(' ', user.sharedModifiers)));
        // Balancing must leave the described player as it was.
        Assert.Equal(30, grown.hero.level);
    }

    private static UserInfo Describe(int level, int rank, int[] cards, PassiveLevel[] learned, int[] tree, int[] bonuses) => new()
    {
        hero = new() { level = level, rank = rank, skills = [.. cards.Select((card, i) => new SkillChoice(i + 1, card))], passiveSkills = learned },
        battlePassiveSkills = tree,
        sharedModifiers = bonuses,
    };
}
