namespace VL2.ServerApi;

/// <summary>The 90-day hero event.</summary>
public sealed class Hero90ResponseTO
{
    public long tillSec;
    public Item[]? heroes;
    public ChestsTO.WinsTO? chest90;

    public sealed class Item
    {
        public int heroId;
        public int value;
    }
}
