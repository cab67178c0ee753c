using VL2.Database.Values;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Economy;

/// <summary>The rewards of matches, and the rules for computer players, tournaments and the first maps.</summary>
public sealed class Matches
{
    /// <summary>If a player has left, a match that ends before this time counts only as their defeat.</summary>
    public required int shortestSeconds;

    /// <summary>A player who gives up before this time gets the reward of a defeat only a few times a day.</summary>
    public required int earlySeconds;
    public required int earlyDefeatsADay;

    /// <summary>A player who loses with fewer attacks than this may have lost on purpose.</summary>
    public required int fewestAttacks;

    /// <summary>How many victories a day over the same people bring a reward if these may have lost on purpose.</summary>
    public required int giftsADay;

    /// <summary>How many campaign battles without a new medal bring a reward in a day.</summary>
    public required int repeatsADay;
    public required Result win;

    /// <summary>
    /// The part of a victory's gold that each hero brings only for their first victories of a day. Campaign battles always bring it.
    /// </summary>
    public required Daily daily;

    /// <summary>The reward for a defeat or a draw.</summary>
    public required Result defeat;

    /// <summary>The chests for a new player's first wins, which come in place of as many of the usual ones.</summary>
    public ChestKind[] firstChests = [];

    /// <summary>The chests for wins, one after the other. After the last one they are repeated.</summary>
    [NotEmpty] public required ChestKind[] chests;

    /// <summary>
    /// The player gets the reward of a defeat for a victory that doesn't count, because opponents have left or hardly fought. After this many such
    /// opponents in a day, these victories bring nothing.
    /// </summary>
    public required int comfortsADay;
    public required Opponents opponents;

    /// <summary>The tournament rules that the host of a room can turn on with one press.</summary>
    public required Matching.CustomTournamentConfig tournament;

    /// <summary>The first maps for newcomers, by their numbers. The others follow, those with few players first.</summary>
    public required int[] firstMaps;

    public sealed class Daily
    {
        /// <summary>For how many victories a day each hero brings the following gold or gems.</summary>
        [Limits(0, 1000)] public required int victories;
        public required int gold;

        /// <summary>What comes in place of the gold on some days.</summary>
        public required int gems;

        /// <summary>After how many days a hero brings gems again; 0 for never.</summary>
        public required int gemsEvery;

        public HeroAwardType GetType(int hero, int day) => gemsEvery > 0 && (day + hero) % gemsEvery == 0 ? HeroAwardType.Gems : HeroAwardType.Gold;
    }

    public sealed class Result
    {
        public required int gold;
        [Limits(0, 10_000)] public required int experience;

        /// <summary>Souls for the hero who has fought, and points for that hero's road.</summary>
        public required int souls;
        [Limits(0, 1_000_000)] public required int roadPoints;

        /// <summary>How many more road points the pass of the hero's rank brings.</summary>
        [Limits(0, 1_000_000)] public int rankPassPoints;
        [Limits(0, 1_000_000)] public required int passPoints;

        /// <summary>Copies of a card from the deck.</summary>
        public required int copies;
    }
}

/// <summary>The computer players who take the free seats of a match.</summary>
public sealed class Opponents
{
    [NotEmpty] public required string[] names;

    /// <summary>How well they play, by the rating of the player. Between two of these ratings the choice is random.</summary>
    [NotEmpty] public required Step[] strength;

    /// <summary>
    /// The levels of computer players in a match with only one person, by that person's ratings. They match the progress of players who use only one
    /// hero. <c>Tools first-battles</c> shows how often newcomers win against them.
    /// </summary>
    [NotEmpty] public required OpponentLevels[] growth;

    /// <summary>Players whose opponents are more than this many levels above their hero can borrow the missing levels.</summary>
    public required int fairLead;

    public AIComplexity Choose(int rating, Random chance)
    {
        var next = Array.FindIndex(strength, step => step.rating > rating);
        if (next < 0) return strength[^1].complexity;
        var (from, to) = (strength[int.Max(0, next - 1)], strength[next]);
        return chance.Next(from.rating, to.rating) < rating ? to.complexity : from.complexity;
    }

    /// <param name="rating">The rating of the player's hero: a new hero doesn't meet opponents who have grown for weeks.</param>
    public int GetHeroLevel(int rating) => Grow(rating, step => step.heroLevel);

    /// <returns>The level of the opponents if it is too far above the hero's; otherwise 0.</returns>
    public int FindUnfairLevel(int level, int rating)
    {
        var other = GetHeroLevel(rating);
        return other > level + fairLead ? other : 0;
    }

    /// <param name="rating">The highest rating of any of the player's heroes, since they all use the same cards.</param>
    public int GetCardLevel(int rating) => Grow(rating, step => step.cardLevel);

    private int Grow(int rating, Func<OpponentLevels, int> getLevel)
    {
        var next = Array.FindIndex(growth, step => step.rating > rating);
        if (next < 0) return getLevel(growth[^1]);
        var (from, to) = (growth[int.Max(0, next - 1)], growth[next]);
        var part = (float)(rating - from.rating) / int.Max(1, to.rating - from.rating);
        return (int)MathF.Round(float.Lerp(getLevel(from), getLevel(to), part));
    }

    public sealed class OpponentLevels
    {
        public required int rating;
        public required int heroLevel;
        public required int cardLevel;
    }

    public sealed class Step
    {
        public required int rating;
        public required AIComplexity complexity;
    }
}
