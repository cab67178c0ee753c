namespace Server.Economy;

/// <summary>Gift codes that players can enter, each of them once.</summary>
public sealed class Codes
{
    public required Code[] codes;

    public sealed class Code
    {
        /// <summary>What players enter. Case and spaces don't matter.</summary>
        public required string text;

        /// <summary>The last day on which it is valid. Null for no limit.</summary>
        public DateOnly? until;
        public required Reward reward;
    }
}
