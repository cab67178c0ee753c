using VL2.Database.Values;

namespace Server.Economy;

/// <summary>A wheel whose prizes come once each. Before its first spin everybody says which ones they can do without.</summary>
public sealed class SmallWheel
{
    /// <summary>What a spin costs, in tokens of the event.</summary>
    public required int tokens;

    /// <summary>How many prizes everybody leaves out.</summary>
    public required int exclusions;

    /// <summary>The prizes, in the order in which they lie around the wheel.</summary>
    public required Field[] fields;

    public sealed class Field
    {
        /// <summary>How wide it is beside the others that are still there.</summary>
        [Limits(0, 1_000_000)] public required int weight;
        public required Reward reward;

        /// <summary>Whether nobody can leave it out.</summary>
        public bool stays;
    }
}
