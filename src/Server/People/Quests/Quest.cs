using Server.Economy;

namespace Server.People;

/// <summary>Asks somebody to do something in their matches.</summary>
public sealed class Quest
{
    public int id;

    /// <summary>One of the goals that the tables name.</summary>
    public int goal;

    /// <summary>It takes as much as so many matches bring on average.</summary>
    public int matches;

    /// <summary>What was counted before the quest.</summary>
    public float start;

    /// <summary>What was counted when it ended, for quests that do before they are done.</summary>
    public float? end;
    public bool taken;

    public int GetNeeded(Quests rules) => Math.Max(1, (int)MathF.Round(rules.goals[goal].perMatch * matches));

    public float Count(Quests rules, Person person) => person.Count(rules.goals[goal].counts);

    public int GetProgress(Quests rules, Person person)
        => (int)Math.Clamp((end ?? Count(rules, person)) - start, 0, GetNeeded(rules));

    public bool IsDone(Quests rules, Person person) => GetProgress(rules, person) >= GetNeeded(rules);
}
