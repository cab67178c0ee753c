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

    /// <summary>The opened chests of each campaign, from 0.</summary>
    public Dictionary<int, HashSet<int>> opened = [];

    /// <summary>
    /// The parts that the player has taken of each treasure, from 0, by the number of the campaign. Contains only treasures that they have bought.
    /// </summary>
    public Dictionary<int, HashSet<int>> treasures = [];

    /// <summary>The earliest time at which the last battle can have ended, in milliseconds since 1970.</summary>
    public long lastBattle;

    /// <summary>The highest number of a battle that has counted.</summary>
    public long lastNumber;
    public BattleNumbers numbers = new();

    /// <summary>
    /// The hash of the client's rules when it last reported battles. Null for newcomers, and for players who fought before this was stored.
    /// </summary>
    public string? rules;

    /// <summary>The hash of the owner's changes to the game when the client was last connected.</summary>
    public string? content;

    /// <summary>
    /// For how many milliseconds altogether the client was offline before it received new changes by the owner. Set to 0 when battles are reported.
    /// </summary>
    public long silence;

    /// <summary>The places where friends have helped until the end of a battle: maps, and troublemakers who weren't beaten since.</summary>
    public HashSet<int> helped = [];

    /// <summary>The place where friends still help: they stay until it is won, or until the player goes elsewhere.</summary>
    public int helpedNow;

    /// <summary>
    /// Whether the client can report victories from before an update. That is only possible in the first report after the update. Newcomers can have
    /// such victories, too: a client that is older than the server keeps them until it is updated.
    /// </summary>
    public bool CanHaveOlder(string rules) => this.rules != rules;

    /// <summary>
    /// Whether the game itself is still the same as at the last battles, and only its records have changed. Then the client reports victories as soon
    /// as it can.
    /// </summary>
    public bool HasOnlyOtherRecords(string rules) => this.rules != null && RulesMark.AreOfOneGame(this.rules, rules);

    /// <summary>Called when the client is connected, to notice new changes of the owner.</summary>
    /// <param name="content">The hash of the owner's current changes.</param>
    /// <returns>Whether it is different from the last one.</returns>
    public bool NoteContent(string? content, PersonalClock clock)
    {
        var isNew = this.content != content;
        if (isNew) silence += Math.Max(0, clock.system - clock.heard);
        (this.content, clock.heard) = (content, clock.system);
        return isNew;
    }

    /// <summary>
    /// Sets the time of the last battle for a player who hasn't fought yet, and corrects a time that is later than the system's clock. Otherwise
    /// there would be no time for new battles.
    /// </summary>
    /// <returns>Whether the time was changed.</returns>
    public bool CorrectTime(long joined, long system)
    {
        var right = Math.Min(lastBattle == 0 ? joined : lastBattle, system);
        return Utilities.Set(ref lastBattle, right);
    }

    /// <summary>Whether a new battle can have this number.</summary>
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
/// The numbers of campaign battles, which are also their random seeds. The server draws them, since a client could look for a number with which it
/// wins. The client gets some in advance, to play on while the server is unreachable.
/// </summary>
public sealed class BattleNumbers
{
    /// <summary>Numbers from the server are at least this high. Those from clients are lower: they are the time in milliseconds since 1970.</summary>
    private const long Lowest = 10_000_000_000_000;

    /// <summary>The numbers for the next battles, one for each.</summary>
    public List<long> free = [];

    /// <summary>The last number that was drawn. Later ones are higher.</summary>
    public long latest = Lowest;

    /// <summary>How many battles can still have numbers from the client: they may have begun without a server, or before it drew any.</summary>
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

    /// <returns>Whether there are new ones.</returns>
    public bool Refill()
    {
        if (free.Count >= CampaignTO.NumbersAhead) return false;
        while (free.Count < CampaignTO.NumbersAhead) free.Add(latest += RandomNumberGenerator.GetInt32(1, int.MaxValue));
        return true;
    }
}
