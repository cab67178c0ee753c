namespace Server.Economy;

/// <summary>A wheel whose prizes come once each. Before its first spin everybody says which ones they can do without.</summary>
public sealed class SmallWheel
{
    /// <summary>Of the event, for each spin.</summary>
    public required int tokens;

    /// <summary>So many prizes everybody leaves out.</summary>
    public required int exclusions;

    /// <summary>In the order in which they lie around the wheel.</summary>
    public required Field[] fields;

    public sealed class Field
    {
        /// <summary>How wide it is beside the others that are still there.</summary>
        public required int weight;
        public required Reward reward;

        /// <summary>Nobody can leave it out.</summary>
        public bool stays;
    }
}
