using System.Security.Cryptography;
using KX;
using VL2.Database;
using static VL2.ServerApi.ClientDataTO;

namespace Server.People;

/// <summary>A player's progress in all campaigns.</summary>
public sealed class CampaignProgress
{
    /// <summary>The highest difficulty at which each map was won, by the number of the map.</summary>
    public Dictionary<int, int> stars = [];

    /// <summary>How often the troublemakers at each place were beaten, by the number of the place.</summary>
    public Dictionary<int, int> skirmishes = [];

    /// <summary>The numbers of the campaigns that were paid for.</summary>
    public HashSet<int> bought = [];

    /// <summary>The indexes of the opened chests, by the number of the campaign.</summary>
    public Dictionary<int, HashSet<int>> opened = [];

    /// <summary>
    /// The treasures that the player has, by the number of the campaign. Each value contains the indexes of the rewards that the player has taken
    /// from the treasure.
    /// </summary>
    public Dictionary<int, HashSet<int>> treasures = [];

    /// <summary>The earliest time at which the last battle can have ended, in milliseconds since 1970.</summary>
    public long lastBattle;

    /// <summary>The highest number of a battle that has counted.</summary>
    public long lastNumber;
    public BattleSeeds numbers = new();

    /// <summary>The hash of the client's rules when it last reported battles; null if this isn't known.</summary>
    public string? rules;

    /// <summary>The last known hash of the server owner's changes to the game; null if there are none.</summary>
    public string? content;

    /// <summary>
    /// How long the client was offline before it got new changes of the server owner, in milliseconds. If such changes come several times before the
    /// client reports battles, the times are added up.
    /// </summary>
    public long silence;

    /// <summary>
    /// The numbers of the places where friends have helped until the end of a battle. A victory over troublemakers removes their place.
    /// </summary>
    public HashSet<int> helped = [];

    /// <summary>
    /// The number of the place where friends can help again, because the player has just lost a battle with their help; 0 if there is none.
    /// </summary>
    public int helpedNow;

    /// <summary>Whether the client can report victories from before an update. Only its first report after the update can contain them.</summary>
    public bool CanHaveOlder(string rules) => this.rules != rules;

    /// <summary>
    /// Whether the client had the same version of the game when it last reported battles, so that only the owner's records can have changed.
    /// </summary>
    public bool HasOnlyOtherRecords(string rules) => this.rules != null && RulesHash.AreOfOneGame(this.rules, rules);

    /// <summary>Stores the hash, and adds the client's time offline to <see cref="silence"/> if the hash is new.</summary>
    /// <param name="content">The hash of the server owner's current changes to the game; null if there are none.</param>
    /// <returns>Whether the hash has changed.</returns>
    public bool NoteContent(string? content, PlayerClock clock)
    {
        var isNew = this.content != content;
        if (isNew) silence += Math.Max(0, clock.system - clock.heard);
        (this.content, clock.heard) = (content, clock.system);
        return isNew;
    }

    /// <summary>
    /// Sets the time of the last battle to the time of joining if the player hasn't fought yet, and to the current time if it lies in the future.
    /// </summary>
    /// <returns>Whether the time was changed.</returns>
    public bool CorrectTime(long joined, long system)
    {
        var right = Math.Min(lastBattle == 0 ? joined : lastBattle, system);
        return Utilities.Set(ref lastBattle, right);
    }

    /// <summary>Whether a new battle can have this number.</summary>
    public bool CanUseNumber(long number) => numbers.Has(number, lastNumber);

    public bool CanBeHelped(int place) => helpedNow == place || !helped.Contains(place);

    public HashSet<int> GetOpened(int campaign) => opened.GetOrCreateValue(campaign);

    internal void Record(CampaignBattleResult battle)
    {
        lastNumber = Math.Max(lastNumber, battle.number);
        helpedNow = battle is { isHelped: true, won: false } ? battle.place : 0;
        if (battle is { isHelped: true, isFoughtOut: true }) helped.Add(battle.place);
        if (battle.skirmish == 0 || !battle.won || battle.victories < skirmishes.GetValueOrDefault(battle.skirmish)) return;
        skirmishes[battle.skirmish] = battle.victories + 1;
        helped.Remove(battle.skirmish);
    }
}

/// <summary>
/// The numbers of campaign battles, which are also their random seeds. The server draws them, since a client could look for a number with which it
/// wins. The client gets some in advance, to play on while the server is unreachable.
/// </summary>
public sealed class BattleSeeds
{
    /// <summary>Numbers from the server are at least this high. Those from clients are lower: they are the time in milliseconds since 1970.</summary>
    private const long Lowest = 10_000_000_000_000;

    /// <summary>The numbers for the next battles, one for each.</summary>
    public List<long> free = [];

    /// <summary>The last number that was drawn. Later ones are higher.</summary>
    public long latest = Lowest;

    /// <summary>How many more battles can have numbers that the client has drawn itself, because it had none from the server.</summary>
    public int own = CampaignTO.NumbersAhead;

    /// <summary>
    /// Whether a battle can have this number. After the first battle with a number from the server, none from the client is accepted any more.
    /// </summary>
    /// <param name="last">The highest number of a battle that has counted.</param>
    public bool Has(long number, long last) => free.Contains(number) || own > 0 && number > last && number < Lowest;

    public void UseUp(long number)
    {
        if (!free.Remove(number)) own--;
    }

    /// <returns>Whether new numbers were added.</returns>
    public bool Refill()
    {
        if (free.Count >= CampaignTO.NumbersAhead) return false;
        while (free.Count < CampaignTO.NumbersAhead) free.Add(latest += RandomNumberGenerator.GetInt32(1, int.MaxValue));
        return true;
    }
}
