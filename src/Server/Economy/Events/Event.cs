using KX;
using VL2.Database.Values;

namespace Server.Economy;

/// <summary>
/// Something that is there for some days, and comes again within a year. It is made of parts, such as a road: whoever writes a file with some of them
/// has made a new one.
/// </summary>
public sealed class Event
{
    /// <summary>
    /// The number by which people's documents and games know the event, so it stays the same for ever. The season's pass has the 3.
    /// </summary>
    public required int number;

    /// <summary>Names its texts, which are Event|Name, Event|NameIdea and Event|NameEnd.</summary>
    public required string name;

    /// <summary>Any picture of the game, without its ending.</summary>
    public string picture = "icon/ticket";

    /// <summary>The colour of its window.</summary>
    public Color color = Color.Parse("#8a5630");

    /// <summary>In which weeks of a year it begins. A year has 52 weeks, and the first one began on 5 January 2026.</summary>
    public int[] weeks = [];

    /// <summary>Whether it begins for each person with their first match, in place of weeks.</summary>
    public bool forNewcomers;

    /// <summary>The day of the week on which it begins, from 1 for Monday.</summary>
    public int weekday = 1;
    [Limits(0, 1000)] public required int days;

    /// <summary>The land of the campaign beside which one finds it, too; 0 if it belongs to none.</summary>
    public int campaign;

    /// <summary>How many matches somebody has to have played to see it.</summary>
    public int fromMatches;

    /// <summary>The heroes whom somebody must have to see it.</summary>
    public int[] fromHeroes = [];

    /// <summary>What matches bring for it.</summary>
    public MatchPoints? matches;
    public Road? road;

    /// <summary>What everybody gets who has taken part, when it is over. So they also hear its last word.</summary>
    public Reward farewell = [];

    /// <summary>The price of the pass that opens the second side of its road.</summary>
    public Price? pass;
    public PassWithLevels? passWithLevels;
    public StepsAhead? stepsAhead;

    /// <summary>How many of its tokens come with either pass at once.</summary>
    public int tokensWithPass;

    /// <summary>What it sells. New goods come last: people's documents count them.</summary>
    public Goods[] goods = [];
    public Wheel? wheel;
    public SmallWheel? smallWheel;
    public Reels? reels;

    /// <summary>The race from the event's first day to its last, in which the points of its matches count.</summary>
    public Contest? race;
    public Tournament? tournament;
    public EventBattle? battle;

    /// <summary>The cards that it brings for its battle.</summary>
    public EventBoosters? boosters;

    /// <summary>The sets of rules by which its battle is fought, another after each victory.</summary>
    public RuleGroup? ruleGroup;

    /// <summary>The trials of heroes, which are fought by the rules of its battle.</summary>
    public Trials? trials;

    /// <summary>The rewards on which its points are spent, in place of a road.</summary>
    public RewardGraph? graph;
}

/// <summary>The pass of an event, and some steps of its road at once.</summary>
public sealed class PassWithLevels
{
    [Limits(0, 1000)] public required int levels;
    public required Price price;
}

/// <summary>The next steps of the road of an event, for whoever has its pass.</summary>
public sealed class StepsAhead : StepPack
{
    /// <summary>More of them at once, for less than they cost so. New ones come last: people's documents know them by their places.</summary>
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

    /// <summary>How often somebody can buy it each time that the event is there; 0 for as often as they like.</summary>
    public int most;

    /// <summary>Whether somebody can buy it as often again in each further week of the event.</summary>
    public bool weekly;
}
