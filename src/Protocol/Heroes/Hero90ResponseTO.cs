namespace VL2.ServerApi;

/// <summary>An event in which heroes can be won.</summary>
public sealed class Hero90ResponseTO
{
    /// <summary>The seconds until it ends.</summary>
    [RunsOut] public long tillSec;

    /// <summary>The heroes that the player doesn't have yet.</summary>
    public Item[]? heroes;
    public ChestsTO.WinsTO? chest90;

    public sealed class Item
    {
        public int heroId;

        /// <summary>The points of the event that are still missing; 0 when the hero can be taken.</summary>
        public int value;
    }
}
