using Server.Economy;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Battles.Meeting;

/// <summary>
/// Where people meet, what they have reached counts little: else it would decide their matches. A hero's level counts as the lowest one plus a
/// part of the difference, and cards have nearly the same level. Ranks, trees and bonuses count as far as everybody has them.
/// </summary>
internal sealed class EvenSeats(UserInfo[] people, Heroes.Strength rules)
{
    private readonly int lowestLevel = people.Min(user => user.hero.level), lowestRank = people.Min(user => user.hero.rank);
    private readonly int leastLearned = people.Min(user => user.hero.passiveSkills.Sum(skill => skill.level));

    /// <summary>The people as they play. Whoever is alone plays with all they have.</summary>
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

    /// <summary>What both have, as often as both have it.</summary>
    private static int[] FindCommon(int[] ours, int[] theirs)
    {
        var left = theirs.ToList();
        return Array.FindAll(ours, left.Remove);
    }

    /// <summary>The first levels of a hero's own tree: the first ones of all skills, then the second ones.</summary>
    private static PassiveLevel[] Take(PassiveLevel[] learned, int count)
    {
        var steps = learned.SelectMany(skill => Enumerable.Range(1, skill.level).Select(level => skill with { level = level }));
        return [.. steps.OrderBy(step => step.level).Take(count).GroupBy(step => step.skillId).Select(skill => skill.Last())];
    }
}
