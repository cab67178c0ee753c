using KX.Engine;
using Server.People;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Matchmaking;

/// <summary>Describes players for a match: everything that others see of them, and everything that makes them strong.</summary>
internal static class PlayerInfoFactory
{
    /// <param name="hero">The hero whom the player wants to lead. If they don't own that hero, their current hero is used.</param>
    /// <returns>Null if there is no such account.</returns>
    public static async ValueTask<Matching.UserInfo?> DescribeFighter(this GameServer server, long id, int hero = 0)
        => await server.players.Read(id).ConfigureAwait(false) is { keys.Count: > 0 } person
            ? Describe(server, person, person.ChooseHero(hero)) : null;

    public static Matching.UserInfo Describe(GameServer server, Person person, OwnedHero hero) => new()
    {
        id = person.id,
        name = person.name ?? "",
        premiumFlag = person.premium.until > server.clock.GetUnixTime(),
        avatarIndex = person.avatar,
        avatarBorderIndex = person.border,
        customIcon = JSON.Deserialize<SharedDataTO>(person.sharedData)?.c ?? 0,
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
            emotions = FindEmotions(server, hero),
            gear = [.. hero.gear],
            forged = [.. person.FindForged(hero.gear)],
            passiveSkills = [.. server.rulebook.GetTree(hero.clientId).GetLearned(hero)
                .Select(skill => new Matching.PassiveLevel(skill.id, skill.level))],
        }),
    };

    /// <summary>The emotions of a hero. If all slots are empty, they are those with which every player starts.</summary>
    private static int[] FindEmotions(GameServer server, OwnedHero hero)
        => hero.emotions.Length > 0 && Array.TrueForAll(hero.emotions, emotion => emotion == 0) ? server.economy.start.emotions : [.. hero.emotions];
}
