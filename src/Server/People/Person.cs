using System.Text.Json.Serialization;
using Server.Accounts;
using Server.Economy;
using Server.Social;
using VL2.Database;
using VL2.Gameplay;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// All that the server remembers of one person, saved as JSON. Its parts are plain classes with public fields; whatever an older
/// document doesn't have yet keeps the value that its class gives it.
/// </summary>
public sealed class Person
{
    public long id;
    public string? name;

    /// <summary>The keys by which the server and others find this person: see <see cref="Key"/>.</summary>
    public List<string> keys = [];

    /// <summary>
    /// The server's own addresses by which they have come as a guest. Null if that was before the server has noted them.
    /// </summary>
    public List<string>? ways;

    /// <summary>Null for guests.</summary>
    public Password? password;

    /// <summary>All words of the server's owner that were ever given to them, so that none opens twice.</summary>
    public List<GivenWord> words = [];

    public PersonalClock clock = new();

    /// <summary>Where their random numbers stand.</summary>
    public ulong chance;

    /// <summary>Counts the changes. Games say up to which they know the person, and hear of the later ones.</summary>
    public int version;

    /// <summary>The version that the store has: the person is saved only over that one. None if the store doesn't know the person yet.</summary>
    internal int? savedVersion { get; set; }
    [JsonIgnore] public readonly PartVersions parts = new();

    /// <summary>
    /// Calls that only look say so when something has changed nevertheless, such as the day, or what the person has been told.
    /// Otherwise nothing is saved.
    /// </summary>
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

    public Answers answers = new();
    public Letters letters = new();

    /// <summary>
    /// From when this document is, in milliseconds since 1970, if all since then is lost and the person doesn't know it yet. Else 0.
    /// </summary>
    public long restoredFrom;

    /// <summary>When another machine has fetched them, by their own clock. 0 as long as they live here.</summary>
    public long movedAt;

    /// <summary>Whether that other machine has said that the person is there.</summary>
    public bool hasArrived;

    /// <summary>When they came, in milliseconds since 1970.</summary>
    public long joined;

    /// <summary>Whether they came since some parts of the game open later. Whoever was there before keeps what they know.</summary>
    public bool meetsPartsLater;
    public int renamings;
    public int language;
    public int avatar;
    public int border;

    /// <summary>What they tell everybody. The server doesn't read it.</summary>
    public string? sharedData;

    /// <summary>How they are called on other networks, if they say so.</summary>
    public Dictionary<SocialNetwork, string> socials = [];

    /// <summary>
    /// What the game remembers for them, if it is new: it can be large, so the store keeps it apart from the document, which is written with each
    /// change. In older documents it stands there.
    /// </summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWriting)] public string? memory;

    /// <summary>What the game remembers as it is saved, if somebody has asked for it and it isn't too long to be held.</summary>
    internal string? savedMemory { get; set; }

    /// <summary>When the game has told what it remembers, by their own clock.</summary>
    public long memoryTime;

    /// <summary>Friends, also those who have asked them, or were asked.</summary>
    public List<Friend> friends = [];

    /// <summary>People whom they don't want to hear, anywhere.</summary>
    public List<long> muted = [];

    /// <summary>Who has come by their link.</summary>
    public List<Newcomer> brought = [];

    /// <summary>The place from which they have asked for their link last; see <see cref="Referrals"/>.</summary>
    public string? linkPlace;

    /// <summary>Whoever has brought them; none if they have come by themselves.</summary>
    public Guide? guide;

    public int experience;

    /// <summary>Only <see cref="Payment"/> and <see cref="Granting"/> change it.</summary>
    public Dictionary<Currency, int> balance = [];
    public int chosenHero;
    public List<OwnedHero> heroes = [];
    public List<OwnedCard> cards = [];

    /// <summary>Whether copies and souls were raised by <see cref="DearerLevels"/>, or the person came later. Older documents don't say so.</summary>
    public bool hasDearerLevels;

    public SkillTree tree = new();

    /// <summary>The emotions that they have won, beside those that everybody begins with.</summary>
    public List<int> emotions = [];

    public List<OwnedTrophy> trophies = [];

    /// <summary>The trophies that others see first, by their places; 0 for an empty one.</summary>
    public int[] showcase = new int[3];

    // Avatars and borders by the numbers that the game knows them by.
    public HashSet<int> avatars = [];
    public HashSet<int> borders = [];
    public List<SkinPieces> skinPieces = [];

    /// <summary>How their heroes look, and the soldiers and houses that they lead.</summary>
    public Wardrobe wardrobe = new();

    /// <summary>
    /// The gear that no hero wears: how many pieces of each sort there are, and when each has changed last, in milliseconds since 1970.
    /// </summary>
    public Dictionary<int, int> gear = [];
    public Dictionary<int, long> gearTimes = [];

    /// <summary>All sorts of gear that they have ever had.</summary>
    public HashSet<int> gearKinds = [];

    /// <summary>The artifacts that they have made of parts, whether somebody wears them or not.</summary>
    public List<ForgedArtifact> forged = [];

    /// <summary>Tokens by the numbers of their events. Below 0 are those that they owe for a battle.</summary>
    public Dictionary<int, int> eventTokens = [];

    /// <summary>What merchants' machines have given of their prizes, by the numbers of their events. It waits until these come again.</summary>
    public Dictionary<int, int> prizePieces = [];

    /// <summary>How many passes of seasons and events they have bought since they came.</summary>
    public int passesBought;

    public ForgeWork forge = new();

    /// <summary>What the forge needs. There are shards of each rarity.</summary>
    public int glyphs;
    public Dictionary<int, int> shards = [];

    /// <summary>With premium, chests hold more gold, and each day asks for more.</summary>
    public Boon premium = new();
    public Mine mine = new();

    /// <summary>Chests that wait to be opened, the newest first: the game sees only the first of many.</summary>
    public List<ChestKind> chests = [];

    /// <summary>Wins that brought a chest.</summary>
    public int chestWins;

    public Today today = new();

    /// <summary>What they have bought last at each place of the market, by the numbers of the products.</summary>
    public Dictionary<ShopPlace, long> bought = [];
    public MerchantVisit merchant = new();

    /// <summary>When they have taken the products that come again, by their numbers, in milliseconds since 1970.</summary>
    public Dictionary<long, long> returningTaken = [];
    public OfferLog offers = new();
    public int activeDays;
    public QuestLog quests = new();
    public DailyChests dailyChests = new();
    public HashSet<int> welcomeTaken = [];

    /// <summary>Articles of the library whose rewards they have.</summary>
    public HashSet<int> articlesTaken = [];

    /// <summary>Kinds of battles at which they have looked.</summary>
    public HashSet<int> modesSeen = [];

    /// <summary>To which level heroes are raised for their next battle against computer players alone.</summary>
    public Dictionary<int, int> borrowedLevels = [];

    /// <summary>Codes that they have redeemed.</summary>
    public HashSet<string> codesTaken = [];

    /// <summary>News whose rewards they have had, by the names of their files.</summary>
    public HashSet<string> noticesTaken = [];
    public Season season = new();
    public News news = new();

    /// <summary>How the last season has ended and what was credited for it, until the game says that the player has seen it.</summary>
    public SeasonCompletionTO? seasonEnd;

    /// <summary>Events in which they have played, until what they have won there is credited.</summary>
    public List<EventProgress> events = [];

    /// <summary>How contests in events have ended, until somebody takes what they bring.</summary>
    public List<ContestEnd> contestEnds = [];
    public CampaignProgress campaign = new();

    public Statistic statistic = new();

    /// <summary>How the rating stood at the end of each of the last days.</summary>
    public List<int> ratingDays = [];

    /// <summary>The counts of all matches, by <see cref="PlayerStatistic.Key"/>.</summary>
    public float[] counts = [];

    /// <summary>
    /// The day of their first match, by <see cref="Calendar"/>. 0 before it, and for those who have come before such days were noted.
    /// </summary>
    public int firstMatch;

    /// <summary>When the last match that has brought something ended, in milliseconds since 1970.</summary>
    public long lastMatch;

    /// <summary>What they have seen in the last match that counted.</summary>
    public JustSeen justSeen = new();

    /// <summary>The numbers of the last matches that have counted, the newest first.</summary>
    public List<long> matches = [];

    /// <summary>
    /// Notes that this document comes from a backup. Its version and the numbers of its news jump ahead of all that games have heard of since then:
    /// they would take a lower version for an older one, and news with a known number for the same news.
    /// </summary>
    /// <param name="known">The latest version of which a game is known to have heard.</param>
    internal void SetRestored(int known = 0)
    {
        var leap = Math.Max(known - version, 0) + 1_000_000;
        restoredFrom = clock.changed;
        version += leap;
        news.lastId += leap;
        parts.Renew(version);
    }

    /// <summary>Counts the stars of the campaign, of which no single match knows.</summary>
    /// <returns>Whether it's another number than before.</returns>
    public bool CountStars()
    {
        var stars = campaign.stars.Values.Sum();
        if (stars == Count([PlayerStatistic.Key.CampaignStars])) return false;
        if (counts.Length < PlayerStatistic.KeysCount) Array.Resize(ref counts, PlayerStatistic.KeysCount);
        counts[(int)PlayerStatistic.Key.CampaignStars] = stars;
        return true;
    }

    /// <summary>The sum of some counts.</summary>
    public float Count(PlayerStatistic.Key[] keys) => keys.Sum(key => counts.ElementAtOrDefault((int)key));

    public int GetLevel() => VL2.Levels.GetLevelFromExperience(experience);

    /// <summary>What leads along the road and through the leagues.</summary>
    public int GetRating() => heroes.Sum(hero => hero.eloRating);

    /// <summary>The highest rating of the season.</summary>
    public int GetBestRating() => Math.Max(season.bestRating, GetRating());

    /// <summary>A league that was reached stays until the season ends, whatever is lost.</summary>
    public int GetLeague(Ratings ratings) => ratings.GetLeague(GetBestRating());

    /// <summary>The artifacts among these pieces that the person has forged.</summary>
    public IEnumerable<ForgedArtifact> FindForged(IReadOnlyCollection<WornItem> worn)
        => forged.Where(artifact => worn.Any(item => item.clientId == artifact.clientId));

    public OwnedHero? FindHero(long clientId) => heroes.Find(hero => hero.clientId == clientId);

    /// <summary>The hero whom they wish, or whoever leads them if they don't have that one.</summary>
    public OwnedHero ChooseHero(long wish) => FindHero(wish) ?? FindHero(chosenHero) ?? heroes[0];
}
