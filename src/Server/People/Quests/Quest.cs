using Server.Economy;
using VL2.Gameplay;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>Asks somebody to do something in their matches.</summary>
public sealed class Quest
{
    public int id;

    /// <summary>One of the goals that the tables name.</summary>
    public int goal;

    /// <summary>How many matches bring as much as it asks for, on average.</summary>
    public int matches;

    /// <summary>The place of its group among those of the event that asks for it.</summary>
    public int group;

    /// <summary>The hero with whom the victories have to be won; 0 if it isn't about one.</summary>
    public int hero;

    /// <summary>The card that has to be cast; 0 if it isn't about one.</summary>
    public int card;

    /// <summary>What matches with that hero or card have brought: nobody else counts it.</summary>
    public int done;

    /// <summary>What was counted before the quest.</summary>
    public float start;

    /// <summary>What was counted when it ended, for quests that end before they are done.</summary>
    public float? end;
    public bool taken;

    /// <summary>Whether it is about something that the person has.</summary>
    public bool isOwn => hero != 0 || card != 0;

    public int GetNeeded(Quests rules) => Math.Max(1, (int)MathF.Round(GetPerMatch(rules) * matches));

    public float Count(Quests rules, Person person) => person.Count(rules.goals[goal].counts);

    public int GetProgress(Quests rules, Person person)
        => (int)Math.Clamp(isOwn ? done : (end ?? Count(rules, person)) - start, 0, GetNeeded(rules));

    public bool IsDone(Quests rules, Person person) => GetProgress(rules, person) >= GetNeeded(rules);

    /// <summary>Counts what a match has brought for it.</summary>
    /// <param name="cards">What lay in their slots.</param>
    public void Note(HistoryItem.Player own, int[] cards)
    {
        if (hero == own.heroClientId && own.win) done++;
        var slot = card == 0 ? -1 : Array.IndexOf(cards, card);
        if (slot < 0) return;
        var casts = own.values?.ElementAtOrDefault((int)PlayerStatistic.Key.SkillSlot1 + slot) ?? 0;
        if (casts is > 0 and < 1000) done += (int)casts;
    }

    private float GetPerMatch(Quests rules)
    {
        if (hero != 0) return rules.own.heroWins;
        return card != 0 ? rules.own.cardCasts : rules.goals[goal].perMatch;
    }
}

/// <summary>All that somebody is asked to do. What isn't done yet stays, so nobody has to hurry.</summary>
public sealed class QuestLog
{
    public int lastId;

    /// <summary>The quests of the day, one for each place. The day after one was done, another comes.</summary>
    public List<Quest> daily = [];
    public TaskSet dailyTasks = new();
    public TaskSet weeklyTasks = new();
    public int dailyTasksDone;

    /// <summary>How many levels of each achievement were taken, by its goal.</summary>
    public Dictionary<int, int> achievements = [];
}

/// <summary>Some quests whose tokens lead along a short road.</summary>
public sealed class TaskSet
{
    public List<Quest> tasks = [];
    public int tokens;
    public HashSet<int> roadTaken = [];

    /// <summary>The day on which the first task came, if they open one after the other.</summary>
    public int begun;
}
