using System.Security.Cryptography;
using KX;
using VL2.Database;
using static VL2.ServerApi.ClientDataTO;

namespace Server.People;

/// <summary>How far somebody has come in all campaigns.</summary>
public sealed class CampaignProgress
{
    /// <summary>For each map that was won, by its number: the highest difficulty.</summary>
    public Dictionary<int, int> stars = [];

    /// <summary>For each place where somebody makes trouble, by its number: how often they were beaten.</summary>
    public Dictionary<int, int> skirmishes = [];

    /// <summary>The numbers of the campaigns that were paid for.</summary>
    public HashSet<int> bought = [];

    /// <summary>For each campaign the chests that were opened, from 0.</summary>
    public Dictionary<int, HashSet<int>> opened = [];

    /// <summary>For each campaign whose treasure is theirs the parts that they have taken, from 0.</summary>
    public Dictionary<int, HashSet<int>> treasures = [];

    /// <summary>When the last battle can have ended at the earliest, in milliseconds since 1970.</summary>
    public long lastBattle;

    /// <summary>The highest number of a battle that has counted.</summary>
    public long lastNumber;
    public BattleNumbers numbers = new();

    /// <summary>
    /// The mark of the rules by which the person's game played when it last told of battles. None for newcomers, and for those who fought before
    /// anybody noted it.
    /// </summary>
    public string? rules;

    /// <summary>What the owner of the server had changed of the game when the person's game spoke with it last.</summary>
    public string? content;

    /// <summary>
    /// Milliseconds for which the person's game was silent before it met something that the owner had changed. It begins anew when battles are told.
    /// </summary>
    public long silence;

    /// <summary>The places where friends have helped to the end of a battle: maps, and troublemakers who weren't beaten since.</summary>
    public HashSet<int> helped = [];

    /// <summary>The place where friends still help: they stay until it is won, or the person goes elsewhere.</summary>
    public int helpedNow;

    /// <summary>
    /// Whether there can be victories from before an update: only the first time after it. Newcomers can have some, too: a game that is older than
    /// the server keeps them until it is up to date.
    /// </summary>
    public bool CanHaveOlder(string rules) => this.rules != rules;

    /// <summary>
    /// Whether only records have changed since the last battles. Then the game is still the same, and it tells of victories at once if it can.
    /// </summary>
    public bool HasOnlyOtherRecords(string rules) => this.rules != null && RulesMark.AreOfOneGame(this.rules, rules);

    /// <summary>The person's game speaks with the server.</summary>
    /// <param name="content">What the owner has changed by now.</param>
    /// <returns>Whether that is anything new.</returns>
    public bool NoteContent(string? content, PersonalClock clock)
    {
        var isNew = this.content != content;
        if (isNew) silence += Math.Max(0, clock.system - clock.heard);
        (this.content, clock.heard) = (content, clock.system);
        return isNew;
    }

    /// <summary>
    /// Nobody has fought before they came, or later than the system's clock shows: it was wrong then. From now on there is time for battles again.
    /// </summary>
    /// <returns>Whether the person's last battle was such a one.</returns>
    public bool CorrectTime(long joined, long system)
    {
        var right = Math.Min(lastBattle == 0 ? joined : lastBattle, system);
        return Utilities.Set(ref lastBattle, right);
    }

    /// <summary>Whether another battle can have this number.</summary>
    public bool CanHave(long number) => numbers.Has(number, lastNumber);

    public bool CanBeHelped(int place) => helpedNow == place || !helped.Contains(place);

    public HashSet<int> GetOpened(int campaign) => opened.GetOrCreateValue(campaign);

    internal void Note(FoughtBattle battle)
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
/// The chance of a battle follows from its number. So the numbers come from here: a game that drew them itself could look for one with which it wins.
/// It knows some beforehand, to play on while the server is away.
/// </summary>
public sealed class BattleNumbers
{
    /// <summary>No number from here is lower. Games draw lower ones by the clock, in milliseconds since 1970.</summary>
    private const long Lowest = 10_000_000_000_000;

    /// <summary>The numbers that the next battles can have, each once.</summary>
    public List<long> free = [];

    /// <summary>The last number that was drawn. Later ones are higher.</summary>
    public long latest = Lowest;

    /// <summary>How many battles can still have numbers of the game's own: they may have begun where no server was, or before it gave any.</summary>
    public int own = CampaignTO.NumbersAhead;

    /// <summary>Whether a battle can have this number. Whoever has fought with one from here has no need of the game's own any more.</summary>
    /// <param name="last">The highest number that has counted.</param>
    public bool Has(long number, long last) => free.Contains(number) || own > 0 && number > last && number < Lowest;

    public void UseUp(long number)
    {
        if (!free.Remove(number)) own--;
    }

    /// <returns>Whether there are new ones.</returns>
    public bool Refill()
    {
        if (free.Count >= CampaignTO.NumbersAhead) return false;
        while (free.Count < CampaignTO.NumbersAhead) free.Add(latest += RandomNumberGenerator.GetInt32(1, int.MaxValue));
        return true;
    }
}
