using VL2.Database.Values;

namespace Server.Economy;

/// <summary>People and computer players compare their scores. Better places bring better prizes.</summary>
public class Contest
{
    /// <summary>How many take part in the same group.</summary>
    [Limits(0, 10_000)] public required int places;

    /// <summary>How many of them can be people; 0 for all.</summary>
    [Limits(0, 10_000)] public int people;
    public required Rivals rivals;
    public required Prize[] prizes;

    public int mostPeople => people == 0 ? places : people;

    /// <summary>The first place that gets a prize. The last one is part of the prize itself.</summary>
    /// <param name="prize">The index of the prize, from 0.</param>
    public int GetFirstPlace(int prize) => prize == 0 ? 1 : prizes[prize - 1].place + 1;

    public Reward GetPrize(int place) => FindPrize(place).reward;

    /// <param name="place">It can be from a time with more places. Then it brings the last prize.</param>
    protected Prize FindPrize(int place) => Array.Find(prizes, prize => place <= prize.place) ?? prizes[^1];

    /// <summary>The computer players who take the free places.</summary>
    public sealed class Rivals
    {
        /// <summary>How many matches the most active one plays until the contest ends.</summary>
        [Limits(0, 10_000)] public required int matches;
        public required int winPercent;
    }

    /// <summary>The prize for all places after those of the previous prize, up to this one.</summary>
    public sealed class Prize
    {
        [Limits(0, 10_000)] public required int place;
        public required Reward reward;
    }
}
