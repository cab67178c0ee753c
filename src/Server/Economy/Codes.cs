namespace Server.Economy;

/// <summary>Words that bring something to whoever enters them, once each.</summary>
public sealed class Codes
{
    public required Code[] codes;

    public sealed class Code
    {
        /// <summary>What people enter. Whoever writes it small or large, or with blanks, means the same.</summary>
        public required string text;

        /// <summary>The last day on which it counts. Without one it never ends.</summary>
        public DateOnly? until;
        public required Reward reward;
    }
}
