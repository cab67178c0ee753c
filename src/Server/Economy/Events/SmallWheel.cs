using VL2.Database.Values;

namespace Server.Economy;

/// <summary>A wheel on which each prize can be won only once. Before the first spin, players choose prizes to leave out.</summary>
public sealed class SmallWheel
{
    /// <summary>What a spin costs, in tokens of the event.</summary>
    public required int tokens;

    /// <summary>How many prizes each player leaves out.</summary>
    public required int exclusions;

    /// <summary>The prizes, in the order in which they lie around the wheel.</summary>
    public required Field[] fields;

    public sealed class Field
    {
        /// <summary>The chance of this prize, relative to the other prizes that can still be won.</summary>
        [Limits(0, 1_000_000)] public required int weight;
        public required Reward reward;

        /// <summary>Whether players can't leave out this prize.</summary>
        public bool stays;
    }
}
