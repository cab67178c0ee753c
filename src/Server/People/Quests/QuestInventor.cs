using Server.Economy;
using VL2.Gameplay;

namespace Server.People;

/// <summary>Thinks of what new quests ask for. No two that are open at the same time ask for the same, as long as there are enough goals.</summary>
internal sealed class QuestInventor(Turn turn)
{
    private readonly Quests rules = turn.economy.quests;
    private readonly Person person = turn.person;
    private readonly QuestLog log = turn.person.quests;

    private IEnumerable<Quest> all
        => [.. log.daily, .. log.weeklyTasks.tasks, .. person.season.quests, .. person.events.SelectMany(progress => progress.quests)];

    /// <summary>
    /// A new quest that asks for something for which no other does, or as few as possible. Victories belong to the chain of the season.
    /// </summary>
    /// <param name="matches">How many matches it takes.</param>
    public Quest Invent(int matches)
    {
        int[] free = [.. Enumerable.Range(0, rules.goals.Length).Where(goal => !rules.goals[goal].isOfChain && IsWithinReach(rules.goals[goal]))];
        var asked = all.Where(quest => !quest.taken).CountBy(quest => quest.goal).ToDictionary();
        var goals = free.GroupBy(goal => asked.GetValueOrDefault(goal)).MinBy(same => same.Key)!.ToArray();
        var goal = goals[turn.chance.Next(goals.Length)];
        return new Quest { id = ++log.lastId, goal = goal, matches = matches, start = person.Count(rules.goals[goal].counts) };
    }

    /// <summary>A new quest of the day. Now and then it is about a hero or a card that the person has, if they know these already.</summary>
    /// <inheritdoc cref="Invent"/>
    public Quest InventOfDay(int matches)
    {
        if (!IsTimeForOwn()) return Invent(matches);
        var (heroes, cards) = (person.heroes, person.cards);
        if (heroes.Count > 1 && (cards.Count == 0 || turn.chance.Next(2) == 0))
            return MakeOwn(PlayerStatistic.Key.MultiplayerWins, matches, hero: heroes[turn.chance.Next(heroes.Count)].clientId);
        if (cards.Count > 0) return MakeOwn(PlayerStatistic.Key.SkillSlot1, matches, card: cards[turn.chance.Next(cards.Count)].clientId);
        return Invent(matches);
    }

    /// <summary>Whether the next quest of the day is about something that the person has. There is only one such quest at a time.</summary>
    private bool IsTimeForOwn()
    {
        if (log.daily.Exists(quest => quest is { isOwn: true, taken: false })) return false;
        return person.Count([PlayerStatistic.Key.MultiplayerWins]) >= rules.own.afterWins && turn.chance.Next(100) < rules.own.percent;
    }

    /// <param name="count">What it becomes for a server that knows no such quests.</param>
    private Quest MakeOwn(PlayerStatistic.Key count, int matches, int hero = 0, int card = 0) => new()
    {
        id = ++log.lastId, goal = rules.FindGoal([count]), matches = matches, hero = hero, card = card, start = person.Count([count]),
    };

    private bool IsWithinReach(Quests.Goal goal) => !goal.isRare || person.Count(goal.counts) > 0;
}
