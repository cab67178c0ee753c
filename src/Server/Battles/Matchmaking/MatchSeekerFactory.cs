/*
 * Turns a search request into the MatchSeeker that the matchmaking queue works with, or null as
 * soon as a check fails. ReadSeeker loads the player's document and gets the criteria from the
 * composer; for events it then asks a context from CreateContext, which can replace the hero and
 * narrow the criteria. Order matters, because the description, hero rating and borrowed level are
 * taken from the hero settled there.
 */
using KX.Engine;
using Server.Economy;
using Server.People;
using Server.Store;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Matchmaking;

/// <summary>
/// Describes a player who searches for a match. Everything that makes them strong comes from their document, not from their client.
/// </summary>
internal static class MatchSeekerFactory
{
    /// <returns>Null if the player can't search for this match at this server.</returns>
    public static MatchSeeker? ReadSeeker(this MatchServer server, long id, Matching.Parameters parameters)
    {
        var (gameServer, economy) = (server.gameServer, server.gameServer.economy);
        if (parameters.exact != gameServer.rulebook.mark) return null;
        // The pattern also rejects a document without heroes, so the Max over hero ratings below
        // has at least one element.
        if (gameServer.players.Read(id).GetBlocking() is not { keys.Count: > 0, heroes.Count: > 0 } person) return null;
        var criteria = server.composer.ReadCriteria(parameters);
        if (!server.composer.CanServe(criteria)) return null;
        var hero = person.ChooseHero(parameters.heroClientId);
        Matching.SkillChoice[] boosters = [];
        var type = (BattleType)criteria.matcher;
        if (type == BattleType.Challenge)
        {
            var visit = CreateContext(gameServer, person);
            if (!visit.CanPlayBattle(criteria.conditions, hero.clientId)) return null;
            // These values count when criteria are compared, so players whose next rules, map or
            // win mode differ are grouped apart. The & keeps only ways to win that both sides
            // allow.
            criteria = criteria with
            {
                rules = visit.FindNextRules(criteria.conditions),
                mapId = visit.FindNextMap(criteria.conditions),
                winMode = criteria.winMode & visit.FindNextMode(criteria.conditions),
            };
            hero = visit.ChooseHeroFor(criteria.conditions, hero);
            boosters = visit.ChooseBoosters(criteria.conditions, parameters.boosters);
        }
        else if (!person.CanChoose(economy, type)) return null;
        var user = PlayerInfoFactory.Describe(gameServer, person, hero);
        // Boosters are overwritten even outside events, where the array is empty.
        return new(criteria, user with { hero = user.hero with { boosters = boosters } }, server.now)
        {
            // The client's slots count only while the player is learning; null becomes an empty
            // array.
            emptySlots = person.IsLearning() ? parameters.emptySlots ?? [] : [],
            rating = person.heroes.Max(hero => hero.rating),
            heroRating = hero.rating,
            borrowedLevel = person.FindBorrowedLevel(economy, hero, criteria.conditions),
            matchesPlayed = person.CountNonCampaignMatches(),
            justSeen = person.justSeen,
            group = criteria.isInTeams && ChatRoomName.FindOther(parameters.group, id) != null ? parameters.group : "",
            isRated = type == BattleType.Rating,
            closedKinds = [.. economy.modes.all.Select(mode => mode.type).Where(kind => !person.CanChoose(economy, kind))],
            alsoPlays = type == BattleType.Rating ? FindOpenKinds(economy, person) : [],
        };
    }

    /// <summary>Brings a copy of the player's document to the current day. The events may have changed since the player's last request.</summary>
    private static CallContext CreateContext(GameServer server, Person copy)
    {
        // Moves the clock before Begin, so the context starts from a document at the server's
        // time.
        copy.clock.Follow(server.clock.GetUnixTime());
        return server.Begin(copy);
    }

    /// <summary>
    /// Rating is left out because it is the type already searched for; the queue compares these
    /// numbers with the matcher of other criteria.
    /// </summary>
    private static int[] FindOpenKinds(EconomyData economy, Person person)
        => [.. economy.modes.all.Where(mode => mode.type != BattleType.Rating && person.CanChoose(economy, mode.type))
            .Select(mode => (int)mode.type)];
}
