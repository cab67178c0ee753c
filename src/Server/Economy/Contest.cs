namespace Server.Economy;

/// <summary>People and computer players compare what they reach. Whoever has more gets more.</summary>
public class Contest
{
    /// <summary>So many meet each other.</summary>
    public required int places;

    /// <summary>So many of them can be people. 0 if all can.</summary>
    public int people;
    public required Rivals rivals;
    public required Prize[] prizes;

    public int mostPeople => people == 0 ? places : people;

    public Reward GetPrize(int place) => prizes.First(prize => place <= prize.place).reward;

    /// <summary>Those who take the places that no people have.</summary>
    public sealed class Rivals
    {
        /// <summary>So many plays the most eager one until it ends.</summary>
        public required int matches;
        public required int winPercent;
    }

    /// <summary>For all places from the one before to this.</summary>
    public sealed class Prize
    {
        public required int place;
        public required Reward reward;
    }
}
