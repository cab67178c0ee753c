using VL2.Database.Values;
using VL2.ServerApi;

namespace Server.Economy;

/// <summary>A group of quests of an event, which open in order.</summary>
public class QuestGroup
{
    /// <summary>How many matches each quest takes. When the player has taken the reward of a quest, the next one opens.</summary>
    public required int[] quests;

    /// <summary>Whether and when the quests start again.</summary>
    public LiveActivityQuestType questType;

    /// <summary>How many of the quests can be open at once.</summary>
    public required int open;

    /// <summary>How many tokens each quest brings.</summary>
    [Limits(0, 1_000_000)] public required int tokens;

    /// <summary>The lengths of all quests that can have opened until now, in matches.</summary>
    /// <param name="day">The day of the event, from 0.</param>
    /// <param name="taken">For how many quests the player has taken the reward.</param>
    internal int[] GetLengths(int day, int taken)
    {
        var again = questType switch
        {
            LiveActivityQuestType.RESETTABLE => day,
            LiveActivityQuestType.REPEATABLE => taken / int.Max(1, quests.Length),
            _ => 0,
        };
        return [.. Enumerable.Repeat(quests, 1 + again).SelectMany(round => round)];
    }
}
