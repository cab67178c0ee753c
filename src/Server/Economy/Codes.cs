namespace Server.Economy;

/// <summary>Gift codes. Each player can use each code once.</summary>
public sealed class Codes
{
    public required Code[] codes;

    public sealed class Code
    {
        /// <summary>What players enter. Case and spaces don't matter.</summary>
        public required string text;

        /// <summary>The last day on which the code is valid; null for no limit.</summary>
        public DateOnly? until;
        public required Reward reward;
    }
}
