using Server.People;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Matchmaking;

/// <summary>
/// Describes players for campaign battles. The client can choose hero, talent, cards and gear, but only from what the player has. All else comes from
/// the player's document.
/// </summary>
internal static class CampaignPlayerInfoFactory
{
    public static Matching.UserInfo Describe(GameServer server, Person person, MapHeader map, CampaignGameTO request)
    {
        var hero = FindHero(person, map, request);
        var talent = Array.FindIndex(server.records.FindHero(hero.clientId)?.talentSkills ?? [], talent => talent.skill?.clientId == request.talent);
        var user = PlayerInfoFactory.Describe(server, person, new()
        {
            clientId = hero.clientId,
            level = hero.level,
            roadPoints = hero.roadPoints,
            learned = hero.learned,
            talent = talent >= 0 ? talent : hero.talent,
            gear = [.. Bag.Choose(server, person, hero, request.gear ?? [])],
            deck = [.. hero.deck.Select((card, slot) => request.cards?.ElementAtOrDefault(slot) is { } wished && Has(wished) ? wished : card)],
        });
        return user with { hero = user.hero.Leave(FindEmptySlots(request)) };

        bool Has(int card) => person.cards.Exists(owned => owned.clientId == card) || hero.FindOwnCard(server.records, card) != null;
    }

    /// <summary>The card slots that the client reports as empty, for instance because their cards weren't introduced to a new player yet.</summary>
    private static int[] FindEmptySlots(CampaignGameTO request)
        => request.cards is not { Length: OwnedHero.Slots } cards ? []
        : [.. cards.Append(request.talent).Index().Where(slot => slot.Item == 0).Select(slot => slot.Index)];

    /// <summary>
    /// The hero who fights. Some maps prescribe a hero. If the player doesn't have that hero, it gets the level of the player's current hero.
    /// </summary>
    private static OwnedHero FindHero(Person person, MapHeader map, CampaignGameTO request)
    {
        var leader = person.ChooseHero(map.campaignCustomHeroId != 0 ? map.campaignCustomHeroId : request.heroId);
        return map.campaignCustomHeroId == 0 || map.campaignCustomHeroId == leader.clientId ? leader
            : new() { clientId = map.campaignCustomHeroId, level = leader.level, roadPoints = leader.roadPoints };
    }
}
