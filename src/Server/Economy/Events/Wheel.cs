using VL2.Database.Values;
using VL2.ServerApi;

namespace Server.Economy;

/// <summary>Quests of an event bring tokens, which turn a wheel.</summary>
public sealed class Wheel
{
    /// <summary>How many matches each quest takes. When one is taken, the next one opens.</summary>
    public required int[] quests;

    /// <summary>Whether they begin anew.</summary>
    public LiveActivityQuestType questType;

    /// <summary>How many quests are open at once.</summary>
    public required int open;

    /// <summary>How many tokens each quest brings.</summary>
    [Limits(0, 1_000_000)] public required int tokens;

    /// <summary>How often somebody can turn the wheel with one press, and for how much.</summary>
    public required Spin[] spins;

    /// <summary>The prizes, in the order in which they lie around the wheel.</summary>
    public required Field[] fields;

    /// <summary>How many matches all quests take that can have come until now.</summary>
    /// <param name="day">The day of the event, from 0.</param>
    /// <param name="taken">How many quests somebody has taken.</param>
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

    public Field Draw(Random chance) => chance.Draw(fields, field => field.percent);

    public sealed class Spin
    {
        [Limits(0, 1000)] public required int spins;
        public required int tokens;

        /// <summary>What somebody without enough tokens can pay as long as the event goes on; 0 if only tokens turn it.</summary>
        public int gems;
    }

    public sealed class Field
    {
        public required int percent;
        public required Reward reward;
    }
}
