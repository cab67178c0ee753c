using KX;
using VL2.Database.Values;

namespace Server.Economy;

/// <summary>
/// An event that runs for some days, usually in certain weeks of each year. It is put together from optional parts, such as a road, so a new event
/// only needs a new file.
/// </summary>
public sealed class Event
{
    /// <summary>
    /// The number of the event in players' documents and in clients, so it must never change. Number 3 is taken by the season's pass.
    /// </summary>
    public required int number;

    /// <summary>The name of the event in the keys of its texts, which are Event|Name, Event|NameIdea and Event|NameEnd.</summary>
    public required string name;

    /// <summary>Any picture of the game, without its file extension.</summary>
    public string picture = "icon/ticket";

    /// <summary>The colour in which the game shows the event.</summary>
    public Color color = Color.Parse("#8a5630");

    /// <summary>
    /// The weeks of a year in which the event begins. Each year has 52 weeks, and the first week of the first year began on 5 January 2026.
    /// </summary>
    public int[] weeks = [];

    /// <summary>
    /// Whether the event begins for each player with their first match, instead of in certain weeks. With <see cref="fromMatches"/> it begins with
    /// the match after these.
    /// </summary>
    public bool forNewcomers;

    /// <summary>The day of the week on which the event begins, from 1 for Monday.</summary>
    public int weekday = 1;
    [Limits(0, 1000)] public required int days;

    /// <summary>The campaign from whose screen the event can be opened as well; 0 for none.</summary>
    public int campaign;

    /// <summary>How many matches a player must have played to see the event.</summary>
    public int fromMatches;

    /// <summary>The heroes whom a player must have to see the event.</summary>
    public int[] fromHeroes = [];

    /// <summary>The points and tokens of the event that players get for matches.</summary>
    public MatchPoints? matches;
    public Road? road;

    /// <summary>
    /// The reward for all players who have taken part, when the event is over. Players who get no reward at all aren't told that it has ended.
    /// </summary>
    public Reward farewell = [];

    /// <summary>The price of the pass, which opens further rewards.</summary>
    public Price? pass;
    public PassWithLevels? passWithLevels;
    public RoadStepOffer? stepsAhead;

    /// <summary>How many of the event's tokens a player gets immediately for buying its pass.</summary>
    public int tokensWithPass;

    /// <summary>What the event sells. New goods must be added at the end, since players' documents know them by their index.</summary>
    public EventGoods[] goods = [];
    public Wheel? wheel;
    public SmallWheel? smallWheel;
    public SlotMachine? reels;

    /// <summary>A contest from the event's first day to its last, for the points that matches bring.</summary>
    public Contest? race;
    public Tournament? tournament;
    public EventBattle? battle;

    /// <summary>The cards that players get in the event and can use in its battles.</summary>
    public EventBoosters? boosters;

    /// <summary>The sets of rules for the event's battles. After enough victories with one set, the next one applies.</summary>
    public RuleGroup? ruleGroup;

    /// <summary>The trials of heroes, which are fought by the rules of the event's battles.</summary>
    public Trials? trials;

    /// <summary>Rewards that are bought with the event's points, instead of a road.</summary>
    public RewardGraph? graph;

    /// <summary>The chest that victories fill. Players see it beside the road, so events without one can't have a chest.</summary>
    public EventChest? chest;
}

/// <summary>The pass of an event, together with some steps of its road.</summary>
public sealed class PassWithLevels
{
    [Limits(0, 1000)] public required int levels;
    public required Price price;
}

/// <summary>The next steps of an event's road, which players with its pass can buy.</summary>
public sealed class RoadStepOffer : RoadStepPack
{
    /// <summary>
    /// Several steps at once, for a lower price. New packs must be added at the end, since players' documents know them by their index.
    /// </summary>
    public RoadStepPack[] packs = [];
}

public class RoadStepPack
{
    [NotEmpty, Limits(0, 1000)] public required int steps;
    public required Price price;
}

/// <summary>Something that an event sells for a currency such as gems, or for its own tokens.</summary>
public sealed class EventGoods
{
    public Price price = [];

    /// <summary>The price in tokens of the event.</summary>
    public int tokens;
    public required Reward reward;

    /// <summary>How often a player can buy it in one run of the event; 0 for no limit.</summary>
    public int most;

    /// <summary>Whether the limit applies to each week of the event separately.</summary>
    public bool weekly;
}
