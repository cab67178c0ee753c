using KX;

namespace Server.Economy;

/// <summary>
/// Something that is there for some days, and comes again within a year. It is made of parts, such as a road: whoever writes a file with some of them
/// has made a new one.
/// </summary>
public sealed class Event : Row
{
    /// <summary>By this people's documents and games know it, so it stays the same for ever. The season's pass has the 3.</summary>
    public required int number;

    /// <summary>Its texts are Event|Name, Event|NameIdea and Event|NameEnd.</summary>
    public required string name;

    /// <summary>Any of the game, without its ending.</summary>
    public string picture = "icon/ticket";

    /// <summary>In this its window is painted.</summary>
    public Color color = Color.Parse("#8a5630");

    /// <summary>In which weeks of a year it begins. A year has 52 weeks, and the first one began on 5 January 2026.</summary>
    public int[] weeks = [];

    /// <summary>In place of weeks: it begins for each person with their first match.</summary>
    public bool forNewcomers;

    /// <summary>The day of the week on which it begins, from 1 for Monday.</summary>
    public int weekday = 1;
    public required int days;

    /// <summary>The land of the campaign beside which one finds it, too; 0 if it belongs to none.</summary>
    public int campaign;

    /// <summary>Nobody sees it before they have played so many matches.</summary>
    public int fromMatches;

    /// <summary>What matches bring for it.</summary>
    public MatchPoints? matches;
    public Road? road;

    /// <summary>For everybody who has taken part, when it is over. So they also hear its last word.</summary>
    public Reward farewell = [];

    /// <summary>Opens the second side of its road.</summary>
    public Price? pass;
    public PassWithLevels? passWithLevels;
    public StepsAhead? stepsAhead;

    /// <summary>So many of its tokens come with either pass at once.</summary>
    public int tokensWithPass;

    /// <summary>Whoever adds some puts them at the end: people's documents count them.</summary>
    public Goods[] goods = [];
    public Wheel? wheel;
    public SmallWheel? smallWheel;
    public Reels? reels;

    /// <summary>Its matches let people race each other from the first day to the last.</summary>
    public Contest? race;
    public Tournament? tournament;
    public EventBattle? battle;

    /// <summary>For its battle.</summary>
    public EventBoosters? boosters;

    /// <summary>Its battle has others after each victory.</summary>
    public RuleGroup? ruleGroup;

    /// <summary>They are fought by the rules of its battle.</summary>
    public Trials? trials;

    /// <summary>In place of a road: its points are spent there.</summary>
    public RewardGraph? graph;
}
