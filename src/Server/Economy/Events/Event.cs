using KX;
using VL2.Database.Values;

namespace Server.Economy;

/// <summary>
/// An event that runs for some days, and returns within a year. It consists of parts, such as a road: a new file with some of them is a new event.
/// </summary>
public sealed class Event
{
    /// <summary>The number of the event in players' documents and in clients, so it must never change. The season's pass has the 3.</summary>
    public required int number;

    /// <summary>The name of the event in the keys of its texts, which are Event|Name, Event|NameIdea and Event|NameEnd.</summary>
    public required string name;

    /// <summary>Any picture of the game, without its file extension.</summary>
    public string picture = "icon/ticket";

    /// <summary>The colour of its window.</summary>
    public Color color = Color.Parse("#8a5630");

    /// <summary>The weeks of a year in which it begins. A year has 52 weeks, and the first one began on 5 January 2026.</summary>
    public int[] weeks = [];

    /// <summary>Whether it begins for each player with their first match, instead of in certain weeks.</summary>
    public bool forNewcomers;

    /// <summary>The day of the week on which it begins, from 1 for Monday.</summary>
    public int weekday = 1;
    [Limits(0, 1000)] public required int days;

    /// <summary>The campaign where the event can be opened as well; 0 for none.</summary>
    public int campaign;

    /// <summary>How many matches a player must have played to see it.</summary>
    public int fromMatches;

    /// <summary>The heroes whom a player must have to see it.</summary>
    public int[] fromHeroes = [];

    /// <summary>What matches bring for the event.</summary>
    public MatchPoints? matches;
    public Road? road;

    /// <summary>What all players who have taken part get when it is over. So they also read its last message.</summary>
    public Reward farewell = [];

    /// <summary>The price of the pass that opens the second side of its road.</summary>
    public Price? pass;
    public PassWithLevels? passWithLevels;
    public StepsAhead? stepsAhead;

    /// <summary>How many of its tokens a player gets at once with either pass.</summary>
    public int tokensWithPass;

    /// <summary>What it sells. New goods must be added at the end, since players' documents know them by their index.</summary>
    public Goods[] goods = [];
    public Wheel? wheel;
    public SmallWheel? smallWheel;
    public Reels? reels;

    /// <summary>A contest from the event's first day to its last, in which the points of its matches count.</summary>
    public Contest? race;
    public Tournament? tournament;
    public EventBattle? battle;

    /// <summary>The cards that it brings for its battle.</summary>
    public EventBoosters? boosters;

    /// <summary>The sets of rules by which its battle is fought, another after each victory.</summary>
    public RuleGroup? ruleGroup;

    /// <summary>The trials of heroes, which are fought by the rules of its battle.</summary>
    public Trials? trials;

    /// <summary>Rewards that are bought with its points, instead of a road.</summary>
    public RewardGraph? graph;
}

/// <summary>The pass of an event, together with some steps of its road.</summary>
public sealed class PassWithLevels
{
    [Limits(0, 1000)] public required int levels;
    public required Price price;
}

/// <summary>The next steps of an event's road, which players with its pass can buy.</summary>
public sealed class StepsAhead : StepPack
{
    /// <summary>
    /// Several steps at once, for a lower price. New packs must be added at the end, since players' documents know them by their index.
    /// </summary>
    public StepPack[] packs = [];
}

public class StepPack
{
    [NeverNone, Limits(0, 1000)] public required int steps;
    public required Price price;
}

/// <summary>Something that an event sells, for money or for its own tokens.</summary>
public sealed class Goods
{
    public Price price = [];

    /// <summary>What it costs in tokens of the event, which matches bring.</summary>
    public int tokens;
    public required Reward reward;

    /// <summary>How often a player can buy it each time that the event runs; 0 for no limit.</summary>
    public int most;

    /// <summary>Whether the limit starts again with each further week of the event.</summary>
    public bool weekly;
}
