using VL2.Database.Values;

namespace Server.Economy;

/// <summary>People and computer players compare what they reach. Whoever has more gets more.</summary>
public class Contest
{
    /// <summary>How many take part and meet each other.</summary>
    [Limits(0, 10_000)] public required int places;

    /// <summary>How many of them can be people. 0 if all can.</summary>
    [Limits(0, 10_000)] public int people;
    public required Rivals rivals;
    public required Prize[] prizes;

    public int mostPeople => people == 0 ? places : people;

    /// <summary>The first place that gets a prize. The last one stands in the prize itself.</summary>
    /// <param name="prize">Its place among all prizes, from 0.</param>
    public int GetFirstPlace(int prize) => prize == 0 ? 1 : prizes[prize - 1].place + 1;

    public Reward GetPrize(int place) => FindPrize(place).reward;

    /// <param name="place">It can come from a time in which more took part. Then it brings as much as the last one does now.</param>
    protected Prize FindPrize(int place) => Array.Find(prizes, prize => place <= prize.place) ?? prizes[^1];

    /// <summary>Rivals take the places that no people have.</summary>
    public sealed class Rivals
    {
        /// <summary>How many matches the most eager one plays until the contest ends.</summary>
        [Limits(0, 10_000)] public required int matches;
        public required int winPercent;
    }

    /// <summary>What all places get from the one before to this.</summary>
    public sealed class Prize
    {
        [Limits(0, 10_000)] public required int place;
        public required Reward reward;
    }
}
