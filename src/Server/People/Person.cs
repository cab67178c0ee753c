using System.Text.Json.Serialization;
using Server.Accounts;
using Server.Economy;
using Server.Social;
using VL2.Database;
using VL2.Gameplay;
using VL2.ServerApi;

namespace Server.People;

/// <summary>A player's document, which the server stores as JSON. Fields that are missing in an older document keep their default values.</summary>
public sealed class Person
{
    public long id;
    public string? name;

    /// <summary>The keys by which this person can be found: see <see cref="Key"/>.</summary>
    public List<string> keys = [];

    /// <summary>
    /// The latest addresses of this server at which the player has signed in as a guest. Null before the first such sign-in, and in older documents.
    /// </summary>
    public List<string>? ways;

    /// <summary>Null for guests.</summary>
    public Password? password;

    /// <summary>All one-time words that the server's owner has given the player. They are kept so that none works twice.</summary>
    public List<OneTimeWord> words = [];

    public PlayerClock clock = new();

    /// <summary>The state of their random number generator.</summary>
    public ulong chance;

    /// <summary>Rises with each change. Clients send the version that they know, and get what has changed since then.</summary>
    public int version;

    /// <summary>
    /// The version that was last read from the store or saved there; null for a new player. The player is only saved if the store still has this
    /// version.
    /// </summary>
    internal int? savedVersion { get; set; }
    [JsonIgnore] public readonly FieldVersions parts = new();

    /// <summary>Whether the person has to be saved. Even calls that only read can set it, for instance when a new day has begun.</summary>
    [JsonIgnore]
    public bool hasChanged
    {
        get;
        set
        {
            if (value && !field) version++;
            field = value;
        }
    }

    public StoredResponses answers = new();
    public Mailbox letters = new();

    /// <summary>
    /// The time of the last change that is left after the store has lost later ones, in milliseconds since 1970. 0 if nothing was lost, or if the
    /// player was told.
    /// </summary>
    public long restoredFrom;

    /// <summary>When the player was handed over to another server, by their own clock. 0 while they are here.</summary>
    public long movedAt;

    /// <summary>Whether the other server has confirmed that it has the player.</summary>
    public bool hasArrived;

    /// <summary>When they joined, in milliseconds since 1970.</summary>
    public long joined;

    /// <summary>
    /// The <see cref="FeatureUnlocks.Schedule"/> that was valid when they joined; 0 in older documents. If features open later since then, the
    /// earlier numbers of matches still apply to the player.
    /// </summary>
    public int featureSchedule;
    public int renamings;
    public int language;
    public int avatar;
    public int border;

    /// <summary>The player's <see cref="SharedDataTO"/> as JSON.</summary>
    public string? sharedData;

    /// <summary>Their names in social networks, if they have entered any.</summary>
    public Dictionary<SocialNetwork, string> socials = [];

    /// <summary>
    /// The text that the client stores on the server, if it has changed and isn't saved yet. It can be large, so the store keeps it apart from the
    /// document, which is written with each change. Older documents contain it.
    /// </summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWriting)] public string? memory;

    /// <summary>A cached copy of the client's text in the store; null if the text isn't cached.</summary>
    internal string? savedMemory { get; set; }

    /// <summary>When the client has last stored its text on the server, by the player's own clock.</summary>
    public long memoryTime;

    /// <summary>The player's friends, and open friend requests from and to the player.</summary>
    public List<Friend> friends = [];

    /// <summary>People whom they have muted.</summary>
    public List<long> muted = [];

    /// <summary>The players who have joined by this player's link.</summary>
    public List<ReferredPlayer> brought = [];

    /// <summary>The hash of the network address from which they have last asked for their invitation link: see <see cref="Referrals"/>.</summary>
    public string? linkPlace;

    /// <summary>The player who gets the credit for inviting them; null if nobody does.</summary>
    public Referrer? guide;

    public int experience;

    /// <summary>To change it, use <see cref="Payment"/> and <see cref="Money"/>.</summary>
    public Dictionary<Currency, int> balance = [];
    public int chosenHero;
    public List<OwnedHero> heroes = [];
    public List<OwnedCard> cards = [];

    /// <summary>Whether <see cref="LevelPriceMigration"/> has already raised the player's copies and souls.</summary>
    public bool hasDearerLevels;

    public SkillTreeProgress tree = new();

    /// <summary>The emotions that they have won, in addition to those that everybody has.</summary>
    public List<int> emotions = [];

    public List<OwnedTrophy> trophies = [];

    /// <summary>The ids of the trophies in the slots of the showcase; 0 for an empty slot.</summary>
    public int[] showcase = new int[3];

    // The ids of the avatars and borders that the player has won or bought.
    public HashSet<int> avatars = [];
    public HashSet<int> borders = [];
    public List<SkinPieces> skinPieces = [];

    /// <summary>The looks that they have for heroes, and for the soldiers and houses of each people.</summary>
    public Wardrobe wardrobe = new();

    /// <summary>
    /// The gear that no hero wears: how many pieces of each kind there are, and when one was last added, in milliseconds since 1970.
    /// </summary>
    public Dictionary<int, int> gear = [];
    public Dictionary<int, long> gearTimes = [];

    /// <summary>
    /// The kinds of gear that they have had. When they take apart their last artifact of a kind, that kind is removed, so that they can win it again.
    /// </summary>
    public HashSet<int> gearKinds = [];

    /// <summary>The artifacts that their forge has made from parts, except for those that they have taken apart.</summary>
    public List<ForgedArtifact> forged = [];

    /// <summary>How many tokens they have for each event, by the event's number. Negative if they still owe tokens for a battle.</summary>
    public Dictionary<int, int> eventTokens = [];

    /// <summary>
    /// How many pieces of prizes the player has won at the slot machine of each event, by the event's number. They still count when the event
    /// returns.
    /// </summary>
    public Dictionary<int, int> prizePieces = [];

    /// <summary>How many passes of seasons and events they have bought.</summary>
    public int passesBought;

    public ForgeState forge = new();

    /// <summary>The materials for the forge: glyphs, and shards by rarity.</summary>
    public int glyphs;
    public Dictionary<int, int> shards = [];

    /// <summary>Premium brings more gold from chests, and more daily quests.</summary>
    public Boon premium = new();
    public Mine mine = new();

    /// <summary>Chests that wait to be opened, the newest first, since clients only see the first ones.</summary>
    public List<ChestKind> chests = [];

    /// <summary>How many victories have brought a chest. The kind of the next chest depends on it.</summary>
    public int chestWins;

    public DailyData today = new();

    /// <summary>The number of the product that they have bought last in each section of the market.</summary>
    public Dictionary<MarketSection, long> bought = [];
    public MerchantVisit merchant = new();

    /// <summary>
    /// When they have last taken each free product that returns after some hours, by the product's number, in milliseconds since 1970. If they skip
    /// some hours of the wait for free, this time is set back by as many hours.
    /// </summary>
    public Dictionary<long, long> returningTaken = [];
    public PlayerOffers offers = new();
    public int activeDays;
    public QuestLog quests = new();
    public DailyChests dailyChests = new();
    public HashSet<int> welcomeTaken = [];

    /// <summary>What waits for the player until a feature opens: see <see cref="People.KeptRewards"/>.</summary>
    public Dictionary<FeatureId, Reward> keptRewards = [];

    /// <summary>Articles of the library whose rewards they have.</summary>
    public HashSet<int> articlesTaken = [];

    /// <summary>Types of matches for which they have taken the reward for looking at them.</summary>
    public HashSet<int> modesSeen = [];

    /// <summary>The levels to which heroes are raised for their next battle without other people.</summary>
    public Dictionary<int, int> borrowedLevels = [];

    /// <summary>Codes that they have redeemed.</summary>
    public HashSet<string> codesTaken = [];

    /// <summary>News whose rewards they have had, by the names of their files.</summary>
    public HashSet<string> noticesTaken = [];
    public Season season = new();
    public News news = new();

    /// <summary>The results of the last season and its rewards, until the client says that the player has seen them.</summary>
    public SeasonCompletionTO? seasonEnd;

    /// <summary>Their progress in events, until the rewards that they haven't taken there are credited.</summary>
    public List<EventProgress> events = [];

    /// <summary>The results of contests in events, until the player takes the prizes.</summary>
    public List<ContestResult> contestEnds = [];
    public CampaignProgress campaign = new();

    public Statistic statistic = new();

    /// <summary>The rating at the end of each of the last days.</summary>
    public List<int> ratingDays = [];

    /// <summary>The player's overall statistics, by <see cref="PlayerStatistic.Key"/>.</summary>
    public float[] counts = [];

    /// <summary>
    /// The day of the first match that brought them a reward, by <see cref="Calendar"/>. 0 if there was none yet, or if it is older than this field.
    /// </summary>
    public int firstMatch;

    /// <summary>The first day of each event for newcomers that doesn't begin with the first match, by the event's number.</summary>
    public Dictionary<int, int> newcomerEvents = [];

    /// <summary>When a match has last brought a reward, in milliseconds since 1970.</summary>
    public long lastMatch;

    /// <summary>The map and the computer players of the last match that wasn't a custom one.</summary>
    public PreviousMatch justSeen = new();

    /// <summary>The numbers of the last matches except custom ones, the newest first. They keep a match from counting twice.</summary>
    public List<long> matches = [];

    /// <summary>
    /// Lets the version and the numbers of the news jump ahead of everything that clients have received. This is needed when the store may have lost
    /// the latest changes. Otherwise clients would take the document for an old one, and new messages for those that they already know.
    /// </summary>
    /// <param name="known">The latest version that a client is known to have received.</param>
    internal void SetRestored(int known = 0)
    {
        var leap = Math.Max(known - version, 0) + 1_000_000;
        restoredFrom = clock.changed;
        version += leap;
        news.lastId += leap;
        parts.MarkAllChanged(version);
    }

    /// <summary>Counts the medals of all campaigns, which the statistics of single matches don't contain.</summary>
    /// <returns>Whether the number has changed.</returns>
    public bool CountMedals()
    {
        var medals = campaign.stars.Values.Sum();
        if (medals == Count([PlayerStatistic.Key.CampaignStars])) return false;
        if (counts.Length < PlayerStatistic.KeysCount) Array.Resize(ref counts, PlayerStatistic.KeysCount);
        counts[(int)PlayerStatistic.Key.CampaignStars] = medals;
        return true;
    }

    /// <summary>The sum of some statistics.</summary>
    public float Count(PlayerStatistic.Key[] keys) => keys.Sum(key => counts.ElementAtOrDefault((int)key));

    public int GetLevel() => VL2.ExperienceLevels.GetLevelFromExperience(experience);

    /// <summary>The player's rating, which counts for the leagues and the rating road.</summary>
    public int GetRating() => heroes.Sum(hero => hero.eloRating);

    /// <summary>The highest rating of the season.</summary>
    public int GetBestRating() => Math.Max(season.bestRating, GetRating());

    /// <summary>The player's league. Once reached, it stays until the season ends, even if the rating falls.</summary>
    public int GetLeague(Ratings ratings) => ratings.GetLeague(GetBestRating());

    /// <summary>The artifacts among these pieces that the person has forged.</summary>
    public IEnumerable<ForgedArtifact> FindForged(IReadOnlyCollection<WornItem> worn)
        => forged.Where(artifact => worn.Any(item => item.clientId == artifact.clientId));

    public OwnedHero? FindHero(long clientId) => heroes.Find(hero => hero.clientId == clientId);

    /// <summary>The requested hero, or the player's current hero if they don't have the requested one.</summary>
    public OwnedHero ChooseHero(long heroId) => FindHero(heroId) ?? FindHero(chosenHero) ?? heroes[0];
}
