namespace VL2.ServerApi;

/// <summary>An event in which heroes can be won.</summary>
public sealed class Hero90ResponseTO
{
    /// <summary>The seconds until the event ends.</summary>
    [CountsDown] public long tillSec;

    /// <summary>The heroes that the player can still win in the event.</summary>
    public Item[]? heroes;
    public ChestsTO.WinsTO? chest90;

    public sealed class Item
    {
        public int heroId;

        /// <summary>The event points that are still missing; 0 when the hero can be taken.</summary>
        public int value;
    }
}
