namespace VL2.ServerApi;

/// <summary>The running events in which heroes can be won.</summary>
public sealed class Hero90ResponseTO
{
    /// <summary>The seconds until the first of these events ends.</summary>
    [CountsDown] public long tillSec;

    /// <summary>The heroes that the player can still win until then.</summary>
    public Item[]? heroes;

    /// <summary>The chest that victories fill. Its id is the number of the event. Null if no event has one; older servers never send any.</summary>
    public ChestsTO.WinsTO? chest90;

    /// <summary>The chests of further events that run at the same time.</summary>
    public ChestsTO.WinsTO[]? moreChests;

    public sealed class Item
    {
        public int heroId;

        /// <summary>The event points that are still missing; 0 when the hero can be taken.</summary>
        public int value;
    }
}
