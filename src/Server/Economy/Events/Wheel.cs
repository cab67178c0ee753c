using Server.People;
using VL2.Database.Values;

namespace Server.Economy;

/// <summary>Quests of an event bring tokens, which turn a wheel.</summary>
public sealed class Wheel : QuestGroup
{
    /// <summary>More quests beside the first ones, which can begin anew in another way.</summary>
    public QuestGroup[] moreQuests = [];

    /// <summary>How often somebody can turn the wheel with one press, and for how much.</summary>
    public required Spin[] spins;

    /// <summary>The prizes, in the order in which they lie around the wheel.</summary>
    public required Field[] fields;

    /// <summary>All groups of its quests.</summary>
    internal QuestGroup[] groups => [this, .. moreQuests];

    /// <summary>The group of a quest that somebody has. If the owner has taken it out, the first one stands for it.</summary>
    internal QuestGroup FindGroup(Quest quest) => groups.ElementAtOrDefault(quest.group) ?? this;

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
