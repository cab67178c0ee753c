using Server.Economy;
using VL2.Gameplay;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>A task for the player's matches.</summary>
public sealed class Quest
{
    public int id;

    /// <summary>The index of its goal in the economy.</summary>
    public int goal;

    /// <summary>How many matches it takes on average.</summary>
    public int matches;

    /// <summary>For a quest of an event: the index of its group among the event's groups of quests.</summary>
    public int group;

    /// <summary>The hero who has to win the matches; 0 if the quest isn't about a hero.</summary>
    public int hero;

    /// <summary>The card that has to be cast; 0 if the quest isn't about a card.</summary>
    public int card;

    /// <summary>The progress of a quest about a hero or a card. Other quests use the general statistics.</summary>
    public int done;

    /// <summary>The value of the statistics when the quest began.</summary>
    public float start;

    /// <summary>The value of the statistics when the quest's event ended; null until the player's next match after that.</summary>
    public float? end;
    public bool taken;

    /// <summary>Whether it is about a hero or a card of the player.</summary>
    public bool isOwn => hero != 0 || card != 0;

    public int GetNeeded(Quests rules) => Math.Max(1, (int)MathF.Round(GetPerMatch(rules) * matches));

    public float Count(Quests rules, Person person) => person.Count(rules.goals[goal].counts);

    public int GetProgress(Quests rules, Person person)
        => (int)Math.Clamp(isOwn ? done : (end ?? Count(rules, person)) - start, 0, GetNeeded(rules));

    public bool IsDone(Quests rules, Person person) => GetProgress(rules, person) >= GetNeeded(rules);

    /// <summary>Counts a match for a quest about a hero or card.</summary>
    /// <param name="cards">The cards in the hero's slots.</param>
    public void CountMatch(HistoryItem.Player ownResult, int[] cards)
    {
        if (hero == ownResult.heroClientId && ownResult.win) done++;
        var slot = card == 0 ? -1 : Array.IndexOf(cards, card);
        if (slot < 0) return;
        var casts = ownResult.values?.ElementAtOrDefault((int)PlayerStatistic.Key.SkillSlot1 + slot) ?? 0;
        if (casts is > 0 and < 1000) done += (int)casts;
    }

    private float GetPerMatch(Quests rules)
    {
        if (hero != 0) return rules.own.heroWins;
        return card != 0 ? rules.own.cardCasts : rules.goals[goal].perMatch;
    }
}

/// <summary>The daily and weekly quests of a player, and their achievements. Unfinished quests stay, so nobody has to hurry.</summary>
public sealed class QuestLog
{
    public int lastId;

    /// <summary>The daily quests, including those whose rewards were taken today.</summary>
    public List<Quest> daily = [];
    public TaskSet dailyTasks = new();
    public TaskSet weeklyTasks = new();
    public int dailyTasksDone;

    /// <summary>How many levels of each achievement the player has taken, by the index of its goal.</summary>
    public Dictionary<int, int> achievements = [];
}

/// <summary>Quests that bring tokens, which open the rewards of a short road.</summary>
public sealed class TaskSet
{
    public List<Quest> tasks = [];
    public int tokens;
    public HashSet<int> roadTaken = [];

    /// <summary>For weekly quests: the day on which the first one opened.</summary>
    public int begun;
}
