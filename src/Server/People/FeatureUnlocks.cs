using Server.Economy;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The features of the game that open to players after some matches.</summary>
internal static class FeatureUnlocks
{
    /// <summary>
    /// The number of the current schedule by which features open. Raise it whenever a feature opens later than before, so that players who have
    /// joined earlier keep it.
    /// </summary>
    public const int Schedule = 1;

    /// <summary>Newcomers can play with empty slots until they have won this many matches.</summary>
    private const int VictoriesToLearn = 10;

    public static int CountMatches(this Person person) => person.Count(MatchGroup.All);

    /// <summary>The number of matches, except those in campaigns.</summary>
    public static int CountNonCampaignMatches(this Person person)
        => person.Count(MatchGroup.Duels) + person.Count(MatchGroup.Melees) + person.Count(MatchGroup.Chosen);

    /// <summary>Whether some features have been changed to open later since the player joined.</summary>
    public static bool HasEarlierSchedule(this Person person) => person.featureSchedule < Schedule;

    public static bool HasOpened(this Person person, EconomyData economy, FeatureId feature)
        => economy.start.Find(feature) is { } part && person.CountMatchesTo(part) <= 0;

    /// <summary>Whether a feature opens earlier for the player than for those who join now.</summary>
    public static bool OpensEarlier(this Person person, Start.Feature part) => person.HasEarlierSchedule() && part.earlier < part.matches;

    /// <summary>How many more matches it takes to open a feature; 0 or less if it is open, and the highest number if it never opens.</summary>
    public static int CountMatchesTo(this Person person, Start.Feature part) => part.neverOpens ? int.MaxValue
        : (person.OpensEarlier(part) ? part.earlier!.Value : part.matches) - person.CountMatches();

    /// <summary>
    /// Whether a feature is open from the beginning where players can meet others. These have equal terms: their levels bring everything at once, and
    /// runes can be used from the beginning. If the server's owner has chosen when it opens, that counts, and there is no earlier time.
    /// </summary>
    public static bool OpensForFriends(this Start.Feature part) => part is { name: FeatureId.PlayerLevel or FeatureId.Knowledge, earlier: not null };

    /// <summary>Like <see cref="CountMatchesTo(Person, Start.Feature)"/>, but also considers whether players can meet others here.</summary>
    public static int CountMatchesTo(this CallContext context, Start.Feature part)
        => context.server.isShared && part.OpensForFriends() ? 0 : context.person.CountMatchesTo(part);

    /// <summary>Whether the owner of the server has closed a feature for good.</summary>
    public static bool NeverOpens(this CallContext context, FeatureId feature) => context.economy.start.Find(feature)?.neverOpens == true;

    /// <summary>
    /// Refuses a call for a feature that the owner of the server has closed for good. The game only hides it, and anybody can write another client.
    /// </summary>
    public static void RefuseIfClosed(this CallContext context, FeatureId feature)
    {
        if (context.NeverOpens(feature)) throw new RefusedException(ErrorCode.NOT_AVAILABLE, $"The owner of this server has closed \"{feature}\"");
    }

    public static int CountVictories(this Person person) => person.statistic.total.groups.GetValueOrDefault(MatchGroup.All)?.wins ?? 0;

    /// <summary>Whether the player still gets what chests bring in addition during the <see cref="Chests.Newcomers">first victories</see>.</summary>
    public static bool IsInFirstVictories(this Person person, EconomyData economy) => person.CountVictories() <= economy.chests.newcomers.victories;

    /// <summary>Whether a newcomer may still play with empty slots, for cards that the game hasn't introduced yet.</summary>
    public static bool IsLearning(this Person person) => person.CountVictories() < VictoriesToLearn;

    /// <summary>Whether a type of match exists, and is open to the player.</summary>
    public static bool CanChoose(this Person person, EconomyData economy, BattleType type)
        => Array.Find(economy.modes.all, mode => mode.type == type) is { } mode
            && (mode.feature is not { } feature || person.HasOpened(economy, feature));

    private static int Count(this Person person, MatchGroup group) => person.statistic.total.groups.GetValueOrDefault(group)?.games ?? 0;
}
