using Server.Economy;
using VL2.Database;

namespace Server.People;

/// <summary>A hero whom the player has.</summary>
public sealed class OwnedHero
{
    public const int Slots = 4;

    public int clientId;
    public int level = 1;
    public int souls;

    /// <summary>The rating for leagues and for the <see cref="TrophyRoad"/>. The end of a season lowers high ratings.</summary>
    public int eloRating;

    /// <summary>The rating by which opponents are chosen.</summary>
    public int rating;

    /// <summary>The cards that were chosen for the hero's slots; 0 for the hero's own card.</summary>
    public int[] deck = new int[Slots];

    /// <summary>The index of the chosen talent.</summary>
    public int talent;

    /// <summary>The levels of the skills in the hero's skill tree, by their numbers.</summary>
    public Dictionary<int, int> learned = [];
    public int[] emotions = [];

    /// <summary>The pieces that the hero wears, with their places in the bag.</summary>
    public List<WornItem> gear = [];

    /// <summary>The cells of the bag that were bought, by <see cref="Bag.GetNumber"/>.</summary>
    public HashSet<int> cells = [];

    /// <summary>The progress on the hero's road.</summary>
    public int roadPoints;
    public HashSet<int> roadTaken = [];
    public HashSet<int> passTaken = [];

    /// <summary>The ranks for which the player has this hero's pass.</summary>
    public HashSet<int> passes = [];
    public Statistic statistic = new();

    /// <summary>The hero's victories today. Campaign battles don't count.</summary>
    public int victoriesToday;

    /// <summary>What the hero has reached in this week's league; null until a match has counted for it.</summary>
    public HeroLeagueProgress? league;

    /// <summary>The results of past weeks in the league, until the player takes the prizes.</summary>
    public List<LeagueEnd> leagueEnds = [];
    public WinStreak row = new();

    /// <summary>Whether the player has the pass of the current rank, with which battles bring more points for the road.</summary>
    public bool HasRankPass(Heroes heroes) => passes.Contains(GetRank(heroes));

    /// <summary>The hero's rank, from 1. The next one begins where the current part of the road ends.</summary>
    public int GetRank(Heroes heroes) => Math.Min(heroes.road.Length, 1 + heroes.road.Count(rank => roadPoints >= rank.steps[^1].points));

    /// <summary>Whether souls are missing for the next level.</summary>
    public bool NeedsMore(EconomyData economy) => economy.heroes.levels.ElementAtOrDefault(level - 1)?.souls > souls;

    /// <summary>How many more souls the hero needs to reach the highest level.</summary>
    public int CountNeeded(EconomyData economy) => Math.Max(0, economy.heroes.levels.Skip(level - 1).Sum(step => step.souls) - souls);
}
