using VL2.Database.Values;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Economy;

/// <summary>What a match brings. Every match counts that somebody plays for more than practice; a few kinds have a daily limit.</summary>
public sealed class Matches
{
    /// <summary>How long a match has to last. When somebody leaves earlier, the rating falls only for them, and the others get no victory.</summary>
    public required int shortestSeconds;

    /// <summary>Whoever gives up earlier gets what a defeat brings only a few times a day.</summary>
    public required int earlySeconds;
    public required int earlyDefeatsADay;

    /// <summary>How many attacks show that somebody has fought. Whoever has fewer, or has given up, may have wanted the others to win.</summary>
    public required int fewestAttacks;

    /// <summary>How often a day matches between the same people count that look as if somebody had wanted to lose.</summary>
    public required int giftsADay;

    /// <summary>How many battles of campaigns a day bring something that win no new star. Some are over in half a minute.</summary>
    public required int repeatsADay;
    public required Result win;

    /// <summary>A part of what victories over others bring, which comes only with each hero's first ones of the day.</summary>
    public required Daily daily;

    /// <summary>What a defeat brings, or a draw.</summary>
    public required Result defeat;

    /// <summary>The chests for wins, one after the other and then from the beginning.</summary>
    [NeverNone] public required ChestKind[] chests;

    /// <summary>How many matches a day in which others have left nothing to win bring whoever has stayed as much as a defeat.</summary>
    public required int comfortsADay;
    public required Opponents opponents;

    /// <summary>Rules for a tournament that the host of a room can choose with one press.</summary>
    public required Matching.CustomTournamentConfig tournament;

    /// <summary>
    /// Where newcomers play who let themselves be surprised, by the numbers of the maps. The others follow, those with few players first.
    /// </summary>
    public required int[] firstMaps;

    public sealed class Daily
    {
        /// <summary>How many victories of a hero bring this each day, and how much gold lies in each.</summary>
        [Limits(0, 1000)] public required int victories;
        public required int gold;

        /// <summary>What comes in place of the gold on some days.</summary>
        public required int gems;

        /// <summary>How many days pass until a hero brings gems again. 0 if that never happens.</summary>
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

        /// <summary>How many more points for the hero's road it brings whoever has the pass of the hero's rank.</summary>
        [Limits(0, 1_000_000)] public int rankPassPoints;
        [Limits(0, 1_000_000)] public required int passPoints;

        /// <summary>Copies of a card from the deck.</summary>
        public required int copies;
    }
}

/// <summary>The computer players whom people meet when nobody else is there.</summary>
public sealed class Opponents
{
    [NeverNone] public required string[] names;

    /// <summary>How well they play against whom: each from a rating on. Between two of these ratings chance decides.</summary>
    [NeverNone] public required Step[] strength;

    /// <summary>
    /// What they have reached when somebody is alone with them: as much as most people have at such a rating, and between two of these evenly more.
    /// So whoever improves more than most feels it. <c>Tools players</c> prints what people have.
    /// </summary>
    [NeverNone] public required Growth[] growth;

    /// <summary>Whoever would meet computer players more levels above their hero can borrow those that are missing.</summary>
    public required int fairLead;

    public AIComplexity Choose(int rating, Random chance)
    {
        var next = Array.FindIndex(strength, step => step.rating > rating);
        if (next < 0) return strength[^1].complexity;
        var (from, to) = (strength[int.Max(0, next - 1)], strength[next]);
        return chance.Next(from.rating, to.rating) < rating ? to.complexity : from.complexity;
    }

    /// <param name="rating">The rating of the hero who fights against them: a new one doesn't meet those who have grown for weeks.</param>
    public int GetHeroLevel(int rating) => Grow(rating, step => step.heroLevel);

    /// <returns>The level of those who are too far above such a hero; 0 if they aren't.</returns>
    public int FindUnfairLevel(int level, int rating)
    {
        var other = GetHeroLevel(rating);
        return other > level + fairLead ? other : 0;
    }

    /// <param name="rating">The rating of the player: cards are there for all heroes.</param>
    public int GetCardLevel(int rating) => Grow(rating, step => step.cardLevel);

    private int Grow(int rating, Func<Growth, int> getLevel)
    {
        var next = Array.FindIndex(growth, step => step.rating > rating);
        if (next < 0) return getLevel(growth[^1]);
        var (from, to) = (growth[int.Max(0, next - 1)], growth[next]);
        var part = (float)(rating - from.rating) / int.Max(1, to.rating - from.rating);
        return (int)MathF.Round(float.Lerp(getLevel(from), getLevel(to), part));
    }

    public sealed class Growth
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
