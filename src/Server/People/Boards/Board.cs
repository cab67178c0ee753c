namespace Server.People;

/// <summary>The part of a leaderboard that a player sees.</summary>
/// <param name="around">The player who asks, and those next to them. Empty if that player has no place.</param>
public sealed record Board(Placed[] best, Placed[] around, Placed? own)
{
    public const int Best = 30;

    /// <summary>How many others are shown on each side of the player who asks.</summary>
    public const int Neighbours = 4;
}

/// <param name="place">From 1.</param>
public sealed record Placed(long person, int place, int rating, BoardEntry entry);

/// <summary>What leaderboards show of a player. It is derived from their document, and changes only with that.</summary>
public sealed class BoardEntry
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
    /// Their results in this season and the last one, if they have won against others in it. Players who have moved to another machine are on the
    /// leaderboards there.
    /// </summary>
    public List<Result> results = [];

    /// <summary>What they have bought last in each section of the market.</summary>
    public long[] bought = [];

    /// <summary>The day on which they were here last, and their victories on that day.</summary>
    public int day, victories;

    public static BoardEntry Of(Person person) => new()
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

    /// <summary>The highest ratings of a season, so that nobody loses a place by playing on.</summary>
    public sealed class Result
    {
        public int season;
        public int rating;
        public Dictionary<int, int> heroes = [];
    }
}
