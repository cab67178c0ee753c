using Server.Economy;
using Server.People;
using Server.Store;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Meeting;

/// <summary>Describes people to those whom they will meet. Only what they wish comes from their client, all else from their document.</summary>
internal static class Seekers
{
    /// <returns>Null if there can't be such a match here or for them, or the person has left the game or never looked at it.</returns>
    public static Seeker? ReadSeeker(this MatchServer server, long id, Matching.Parameters parameters)
    {
        if (parameters.exact != server.gameServer.rulebook.mark) return null;
        if (server.gameServer.people.Read(id).GetBlocking() is not { keys.Count: > 0, heroes.Count: > 0 } person) return null;
        var wish = server.composer.ReadWish(parameters);
        var isOfEvent = wish.matcher == (int)BattleType.Challenge;
        if (!server.composer.CanServe(wish) || !isOfEvent && !person.CanChoose(server.gameServer.economy, (BattleType)wish.matcher)) return null;
        var hero = person.ChooseHero(parameters.heroClientId);
        var visit = isOfEvent ? Visit(server.gameServer, person) : null;
        if (visit?.CanPlayBattle(wish.conditions, hero.clientId) == false) return null;
        if (visit != null)
        {
            wish = wish with { rules = visit.FindNextRules(wish.conditions), mapId = visit.FindNextMap(wish.conditions) };
            hero = visit.ChooseHeroFor(wish.conditions, hero);
        }
        var user = Describe(server.gameServer, person, hero);
        var boosters = visit?.ChooseBoosters(wish.conditions, parameters.boosters) ?? [];
        return new(wish, user with { hero = user.hero with { boosters = boosters } }, server.now)
        {
            emptySlots = person.IsLearning() ? parameters.emptySlots ?? [] : [],
            rating = person.heroes.Max(hero => hero.rating),
            heroRating = hero.rating,
            borrowedLevel = person.FindBorrowedLevel(server.gameServer.economy, hero, wish.conditions),
            meetings = person.CountMeetings(),
            justSeen = person.justSeen,
            group = wish.isInTeams && ChatRoomName.FindOther(parameters.group, id) != null ? parameters.group : "",
            isRated = (BattleType)wish.matcher == BattleType.Rating,
            alsoPlays = (BattleType)wish.matcher == BattleType.Rating ? FindOpenKinds(server.gameServer.economy, person) : [],
        };
    }

    /// <summary>A look at the person as they are today: the day may have turned since their last call, and events with it.</summary>
    private static Turn Visit(GameServer server, Person copy)
    {
        copy.clock.Follow(server.clock.Now());
        return server.Begin(copy);
    }

    private static int[] FindOpenKinds(EconomyData economy, Person person)
        => [.. economy.modes.all.Where(mode => mode.type != BattleType.Rating && person.CanChoose(economy, mode.type))
            .Select(mode => (int)mode.type)];

    /// <param name="hero">The hero whom they want to lead. If they don't have that one, it is the last whom they have led.</param>
    /// <returns>Null if the person has left the game.</returns>
    public static async ValueTask<Matching.UserInfo?> Describe(this GameServer server, long id, int hero = 0)
        => await server.people.Read(id).ConfigureAwait(false) is { keys.Count: > 0 } person
            ? Describe(server, person, person.ChooseHero(hero)) : null;

    public static Matching.UserInfo Describe(GameServer server, Person person, OwnedHero hero) => new()
    {
        id = person.id,
        name = person.name ?? "",
        premiumFlag = person.premium.until > server.clock.Now(),
        avatarIndex = person.avatar,
        avatarBorderIndex = person.border,
        customIcon = JSON.Deserialize<SharedChoices>(person.sharedData)?.c ?? 0,
        leagueId = person.GetLeague(server.economy.ratings),
        battlePassiveSkills = person.tree.levels,
        sharedModifiers = server.GetBonuses(person),
        hero = person.wardrobe.Dress(server.records, new()
        {
            clientId = hero.clientId,
            level = hero.level,
            rank = hero.GetRank(server.economy.heroes),
            skills = [.. hero.GetCards(server.records)
                .Select(card => new Matching.SkillChoice(card, person.cards.Find(owned => owned.clientId == card)?.level ?? 1))],
            talent = new(hero.GetTalent(server.records, hero.talent)?.clientId ?? 0, level: 1),
            gear = [.. hero.gear],
            forged = [.. person.FindForged(hero.gear)],
            passiveSkills = [.. server.rulebook.GetTree(hero.clientId).GetLearned(hero)
                .Select(skill => new Matching.PassiveLevel(skill.id, skill.level))],
        }),
    };
}
