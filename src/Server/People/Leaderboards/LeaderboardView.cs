namespace Server.People;

/// <summary>The part of a leaderboard that a player sees.</summary>
/// <param name="around">The player who asks, and the players next to them. Empty if the one who asks isn't on this leaderboard.</param>
public sealed record LeaderboardView(RankedPlayer[] best, RankedPlayer[] around, RankedPlayer? own)
{
    public const int Best = 30;

    /// <summary>How many others are shown on each side of the player who asks.</summary>
    public const int Neighbours = 4;
}

/// <param name="place">From 1.</param>
public sealed record RankedPlayer(long person, int place, int rating, LeaderboardEntry entry);

/// <summary>What <see cref="Leaderboards"/> knows about a player, derived from the player's document.</summary>
public sealed class LeaderboardEntry
{
    public string? name;
    public int experience;
    public int avatar;
    public int border;
    public string? sharedData;

    /// <summary>When their premium ends, in milliseconds since 1970.</summary>
    public long premiumUntil;

    /// <summary>The looks that their heroes wear, except default ones.</summary>
    public Dictionary<int, int> looks = [];

    /// <summary>
    /// The player's results in the season of their last visit and in the season before. Only results with a rating above 0 are listed. Empty for
    /// players who have moved to another server.
    /// </summary>
    public List<Result> results = [];

    /// <summary>What they have bought last in each section of the market.</summary>
    public long[] bought = [];

    /// <summary>The day of the player's last visit, and their victories on that day, without those in campaigns.</summary>
    public int day, victories;

    public static LeaderboardEntry Of(Person person) => new()
    {
        name = person.name,
        experience = person.experience,
        avatar = person.avatar,
        border = person.border,
        sharedData = person.sharedData,
        premiumUntil = person.premium.until,
        looks = person.wardrobe.heroes.Where(hero => hero.Value.worn > 0).ToDictionary(hero => hero.Key, hero => hero.Value.worn),
        results = person.movedAt != 0 ? [] : [.. FindResults(person)],
        bought = [.. person.bought.Values],
        day = person.today.number,
        victories = person.heroes.Sum(hero => hero.victoriesToday),
    };

    private static IEnumerable<Result> FindResults(Person person)
        => from season in person.statistic.seasons
           where season.id >= person.season.id - 1 && season.rating > 0
           let heroes = from hero in person.heroes
                        let played = hero.statistic.seasons.Find(played => played.id == season.id)
                        where played != null
                        select (hero.clientId, played.rating)
           select new Result { season = season.id, rating = season.rating, heroes = heroes.ToDictionary() };

    /// <summary>A player's highest ratings in a season, in total and with each hero.</summary>
    public sealed class Result
    {
        public int season;
        public int rating;
        public Dictionary<int, int> heroes = [];
    }
}
