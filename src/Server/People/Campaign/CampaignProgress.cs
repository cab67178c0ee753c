using KX;
using VL2.Database;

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

    /// <summary>By which the last battles were fought. Empty for newcomers; null for those who fought before anybody noted it.</summary>
    public string? rules;

    /// <summary>What the owner of the server had changed of the game when the person's game spoke with it last.</summary>
    public string? content;

    /// <summary>
    /// Milliseconds for which the person's game was silent before it met something that the owner had changed. It begins anew when battles are told.
    /// </summary>
    public long silence;

    /// <summary>The places where friends have helped to the end of a battle: maps, and troublemakers who weren't beaten since.</summary>
    public HashSet<int> helped = [];

    /// <summary>The one where they still do: they stay until it is won, or the person goes elsewhere.</summary>
    public int helpedNow;

    /// <summary>Only the first time after an update there can be victories from before it.</summary>
    public bool CanHaveOlder(string rules) => this.rules != "" && this.rules != rules;

    /// <summary>Then the game is still the same, and it tells of victories at once if it can.</summary>
    public bool HasOnlyOtherRecords(string rules) => this.rules != null && RulesMark.AreOfOneGame(this.rules, rules);

    /// <summary>The person's game speaks with the server.</summary>
    /// <param name="content">What the owner has changed by now.</param>
    /// <returns>Whether that is anything new.</returns>
    public bool Hear(string? content, PersonalClock clock)
    {
        var isNew = this.content != content;
        if (isNew) silence += clock.now - clock.heard;
        (this.content, clock.heard) = (content, clock.now);
        return isNew;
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
