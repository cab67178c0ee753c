using Server.Economy;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Parts of the game open to people one after the other, with the matches that they have played.</summary>
internal static class Openings
{
    /// <summary>How many victories newcomers need to get to know all their cards. The game shows them another one after each.</summary>
    private const int VictoriesToLearn = 10;

    public static int CountMatches(this Person person) => person.Count(MatchGroup.All);

    /// <summary>The matches in which somebody has met others, people or computers.</summary>
    public static int CountMeetings(this Person person)
        => person.Count(MatchGroup.Duels) + person.Count(MatchGroup.Melees) + person.Count(MatchGroup.Chosen);

    public static bool HasOpened(this Person person, EconomyData economy, FeatureId feature)
        => economy.start.Find(feature) is { } part && person.CountMatchesTo(part) <= 0;

    /// <summary>How many matches a part of the game is still away; 0 or less if it has opened.</summary>
    public static int CountMatchesTo(this Person person, Start.Feature part)
        => (!person.meetsPartsLater && part.earlier < part.matches ? part.earlier.Value : part.matches) - person.CountMatches();

    /// <summary>Whether somebody can still leave cards at home that they don't know yet.</summary>
    public static bool IsLearning(this Person person)
        => person.statistic.total.groups.GetValueOrDefault(MatchGroup.All) is not { wins: >= VictoriesToLearn };

    /// <summary>Whether there are matches of a kind, and somebody can choose them already.</summary>
    public static bool CanChoose(this Person person, EconomyData economy, BattleType type)
        => Array.Find(economy.modes.all, mode => mode.type == type) is { } mode
            && (mode.feature is not { } feature || person.HasOpened(economy, feature));

    private static int Count(this Person person, MatchGroup group) => person.statistic.total.groups.GetValueOrDefault(group)?.games ?? 0;
}
