namespace Server.People;

/// <summary>What somebody sees of a ranking.</summary>
/// <param name="around">Who asks, and the places next to theirs. Nobody if they have no place.</param>
public sealed record Board(Placed[] best, Placed[] around, Placed? own)
{
    public const int Best = 30;

    /// <summary>How many others are shown on each side of whoever asks.</summary>
    public const int Neighbours = 4;
}

/// <param name="place">From 1.</param>
public sealed record Placed(long person, int place, int rating, BoardEntry entry);

/// <summary>What boards tell of somebody. It follows from their document alone, and only there it changes.</summary>
public sealed class BoardEntry
{
    public string? name;
    public int experience;
    public int avatar;
    public int border;
    public string? sharedData;

    /// <summary>When their premium ends, in milliseconds since 1970.</summary>
    public long premiumUntil;

    /// <summary>What their heroes wear, as far as it isn't the first look.</summary>
    public Dictionary<int, int> looks = [];

    /// <summary>
    /// How they have fought in this season and the last one, as far as they have won against others then. People who live on another machine stand on
    /// the boards there.
    /// </summary>
    public List<Result> results = [];

    /// <summary>What they have bought last at each place of the market.</summary>
    public long[] bought = [];

    /// <summary>The day on which they were here last, and how often they have won then.</summary>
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

    /// <summary>The highest ratings of a season: nobody loses a place by playing on.</summary>
    public sealed class Result
    {
        public int season;
        public int rating;
        public Dictionary<int, int> heroes = [];
    }
}
