using VL2.Database.Values;

namespace Server.Economy;

/// <summary>People and computer players compare their scores. Better places bring better prizes.</summary>
public class Contest
{
    /// <summary>The number of participants in a group, including computer players.</summary>
    [Limits(0, 10_000)] public required int places;

    /// <summary>How many of the participants can be people; 0 for all.</summary>
    [Limits(0, 10_000)] public int people;
    public required Rivals rivals;
    public required Prize[] prizes;

    public int mostPeople => people == 0 ? places : people;

    /// <summary>The best place that gets this prize. The worst one is its <see cref="Prize.place"/>.</summary>
    /// <param name="prize">The index of the prize, from 0.</param>
    public int GetFirstPlace(int prize) => prize == 0 ? 1 : prizes[prize - 1].place + 1;

    public Reward GetPrize(int place) => FindPrize(place).reward;

    /// <param name="place">If the contest no longer has this place, the last prize is returned.</param>
    protected Prize FindPrize(int place) => Array.Find(prizes, prize => place <= prize.place) ?? prizes[^1];

    /// <summary>The computer players who take the free places.</summary>
    public sealed class Rivals
    {
        /// <summary>About how many matches the most active computer player plays in the whole contest.</summary>
        [Limits(0, 10_000)] public required int matches;
        public required int winPercent;
    }

    /// <summary>A prize for the given place, and for all better places that no earlier prize covers.</summary>
    public sealed class Prize
    {
        [Limits(0, 10_000)] public required int place;
        public required Reward reward;
    }
}
