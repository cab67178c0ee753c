namespace VL2.ServerApi;

/// <summary>An event in which heroes can be won.</summary>
public sealed class Hero90ResponseTO
{
    /// <summary>The seconds until it ends.</summary>
    [RunsOut] public long tillSec;

    /// <summary>Those who haven't joined the player yet.</summary>
    public Item[]? heroes;
    public ChestsTO.WinsTO? chest90;

    public sealed class Item
    {
        public int heroId;

        /// <summary>How many points of the event are still missing; 0 as soon as the hero waits there.</summary>
        public int value;
    }
}
