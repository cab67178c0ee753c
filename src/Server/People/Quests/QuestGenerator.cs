using Server.Economy;
using VL2.Gameplay;

namespace Server.People;

/// <summary>Creates new quests, if possible with goals that no open quest has.</summary>
internal sealed class QuestGenerator(CallContext context)
{
    private readonly Quests rules = context.economy.quests;
    private readonly Person person = context.person;
    private readonly QuestLog log = context.person.quests;

    private IEnumerable<Quest> all
        => [.. log.daily, .. log.weeklyTasks.tasks, .. person.season.quests, .. person.events.SelectMany(progress => progress.quests)];

    /// <summary>
    /// A new quest with one of the goals that the fewest open quests have. It never asks for victories, since the season has rewards of its own for
    /// them.
    /// </summary>
    /// <param name="matches">How many matches the quest takes on average.</param>
    /// <param name="others">Further quests whose goals shouldn't be repeated, because the player is just getting them.</param>
    public Quest Generate(int matches, IEnumerable<Quest>? others = null)
    {
        int[] free = [.. Enumerable.Range(0, rules.goals.Length).Where(goal => !rules.goals[goal].isOfChain && IsWithinReach(rules.goals[goal]))];
        var asked = all.Union(others ?? []).Where(quest => !quest.taken).CountBy(quest => quest.goal).ToDictionary();
        var goals = free.GroupBy(goal => asked.GetValueOrDefault(goal)).MinBy(same => same.Key)!.ToArray();
        var goal = goals[context.chance.Next(goals.Length)];
        return new Quest { id = ++log.lastId, goal = goal, matches = matches, start = person.Count(rules.goals[goal].counts) };
    }

    /// <summary>A new daily quest. Once the player has won enough matches, some of these quests are about one of their heroes or cards.</summary>
    /// <inheritdoc cref="Generate"/>
    public Quest GenerateDaily(int matches)
    {
        if (!IsTimeForOwn()) return Generate(matches);
        var (heroes, cards) = (person.heroes, person.cards);
        if (heroes.Count > 1 && (cards.Count == 0 || context.chance.Next(2) == 0))
            return MakeOwn(PlayerStatistic.Key.MultiplayerWins, matches, hero: heroes[context.chance.Next(heroes.Count)].clientId);
        if (cards.Count > 0) return MakeOwn(PlayerStatistic.Key.SkillSlot1, matches, card: cards[context.chance.Next(cards.Count)].clientId);
        return Generate(matches);
    }

    /// <summary>Whether the next daily quest should be about a hero or a card of the player. Only one such quest is open at a time.</summary>
    private bool IsTimeForOwn()
    {
        if (log.daily.Exists(quest => quest is { isOwn: true, taken: false })) return false;
        return person.Count([PlayerStatistic.Key.MultiplayerWins]) >= rules.own.afterWins && context.chance.Next(100) < rules.own.percent;
    }

    /// <param name="count">
    /// The general statistic that is closest to the quest. Earlier versions of the server, which don't know quests about heroes or cards, count this
    /// instead.
    /// </param>
    private Quest MakeOwn(PlayerStatistic.Key count, int matches, int hero = 0, int card = 0) => new()
    {
        id = ++log.lastId, goal = rules.FindGoal([count]), matches = matches, hero = hero, card = card, start = person.Count([count]),
    };

    private bool IsWithinReach(Quests.Goal goal) => !goal.isRare || person.Count(goal.counts) > 0;
}
