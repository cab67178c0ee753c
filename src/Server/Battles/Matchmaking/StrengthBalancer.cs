using Server.Economy;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Battles.Matchmaking;

/// <summary>
/// Evens out the strength of the people in a match, since their progress would decide it otherwise. Some differences in the levels of heroes and
/// cards remain.
/// </summary>
internal sealed class StrengthBalancer(UserInfo[] people, Heroes.StrengthBalancing rules)
{
    private readonly int lowestLevel = people.Min(user => user.hero.level), lowestRank = people.Min(user => user.hero.rank);
    private readonly int leastLearned = people.Min(user => user.hero.passiveSkills.Sum(skill => skill.level));

    /// <summary>The players with evened strength. A single player keeps their own.</summary>
    public UserInfo[] all => people.Length == 1 ? people : Array.ConvertAll(people, Even);

    /// <summary>Gives all heroes the level of the weakest.</summary>
    public static void SetLowestLevel(Result match)
    {
        var lowest = match.connectedPlayers.Min(player => player.user.hero.level);
        foreach (var player in match.connectedPlayers) player.user = player.user with { hero = player.user.hero with { level = lowest } };
    }

    private UserInfo Even(UserInfo user) => user with
    {
        hero = Even(user.hero),
        battlePassiveSkills
            = [.. user.battlePassiveSkills.Select((_, skill) => people.Min(other => other.battlePassiveSkills.ElementAtOrDefault(skill)))],
        sharedModifiers = [.. people.Select(other => other.sharedModifiers).Aggregate(FindCommon)],
    };

    private HeroChoice Even(HeroChoice hero) => hero with
    {
        level = lowestLevel + (int)MathF.Round((hero.level - lowestLevel) * rules.sharedPercent / 100),
        rank = lowestRank,
        skills = hero.skills?.Select(card => card with { level = int.Clamp(card.level, rules.lowestCardLevel, rules.highestCardLevel) }).ToArray(),
        passiveSkills = Take(hero.passiveSkills, leastLearned),
    };

    /// <summary>The items that both lists contain, as often as both contain them.</summary>
    private static int[] FindCommon(int[] ours, int[] theirs)
    {
        var left = theirs.ToList();
        return Array.FindAll(ours, left.Remove);
    }

    /// <summary>Limits the number of levels in a hero's skill tree. Level 1 of each skill is kept first, then level 2, and so on.</summary>
    private static PassiveLevel[] Take(PassiveLevel[] learned, int count)
    {
        var steps = learned.SelectMany(skill => Enumerable.Range(1, skill.level).Select(level => skill with { level = level }));
        return [.. steps.OrderBy(step => step.level).Take(count).GroupBy(step => step.skillId).Select(skill => skill.Last())];
    }
}
