using Server.People;
using VL2.Database.Values;

namespace Server.Economy;

/// <summary>A wheel that is turned with tokens from the event's quests.</summary>
public sealed class Wheel : QuestGroup
{
    /// <summary>Further groups of quests. Each group has its own rule for when its quests start again.</summary>
    public QuestGroup[] moreQuests = [];

    /// <summary>The numbers of spins that players can buy at once, with their prices.</summary>
    public required Spin[] spins;

    /// <summary>The prizes, in the order in which they lie around the wheel.</summary>
    public required WheelField[] fields;

    /// <summary>All groups of quests whose tokens turn this wheel.</summary>
    internal QuestGroup[] groups => [this, .. moreQuests];

    /// <summary>The group of a player's quest. If that group no longer exists, the first one.</summary>
    internal QuestGroup FindGroup(Quest quest) => groups.ElementAtOrDefault(quest.group) ?? this;

    public WheelField Draw(Random chance) => chance.Draw(fields, field => field.percent);

    public sealed class Spin
    {
        [Limits(0, 1000)] public required int spins;
        public required int tokens;

        /// <summary>The price in gems, which players can pay instead of the tokens while the event runs; 0 if they can't.</summary>
        public int gems;
    }

    public sealed class WheelField
    {
        public required int percent;
        public required Reward reward;
    }
}
