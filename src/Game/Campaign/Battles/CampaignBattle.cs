using VL2.Accounts;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;

namespace VL2.Campaign;

/// <summary>A battle of a campaign: where it is fought, and how hard it is.</summary>
public sealed record CampaignBattle(CampaignMapInfo campaign, int index, AIComplexity complexity)
{
    private const string HelpedKey = "Campaign.Helped.";

    public MapHeader map => campaign.maps[index].mapInfo!;

    /// <summary>What friends do for whoever asks them after a defeat. None if there is no such thing.</summary>
    public CustomRulesInfo? booster => map.booster ?? campaign.booster;

    /// <summary>Friends come once to each map, if they don't stand there from the beginning.</summary>
    public bool canBeHelped => booster != null && !map.boosterActivatedByDefault && SocialUtils.player.binDataRaw.Get(HelpedKey + map.mapId) == 0;

    /// <summary>None for matches that belong to no campaign.</summary>
    public static CampaignBattle? Find(BattleSetup setup)
    {
        if (!setup.isCampaign) return null;
        var mapId = setup.mapHeader.mapId;
        var campaign = CampaignManager.GetCampaignMapInfoGroups().FirstOrDefault(campaign => campaign.FindIndex(mapId) >= 0);
        return campaign == null ? null : new(campaign, campaign.FindIndex(mapId), setup.matchingParameters.aiComplexity);
    }

    /// <summary>Whether friends help the player there.</summary>
    public bool IsHelped(BattleSetup setup) => booster != null && FindPerson(setup)?.sharedModifiers.Contains(booster.clientId) == true;

    /// <param name="hero">Who leads the player, unless the map has somebody else for that.</param>
    public BattleSetup Prepare(HeroInfo hero, long seed)
    {
        var person = CampaignFighter.Describe(hero);
        var parameters = new Matching.Parameters { emulator = true, withoutGameplayTimeout = true, mapId = map.mapId, aiComplexity = complexity };
        var choice = person.hero;
        var match = OwnSeat.Take(map, seed, parameters, person);
        match.matcher = (int)BattleType.Campaign;
        person.hero = choice;
        if (map.boosterActivatedByDefault) Help(person);
        foreach (var player in match.connectedPlayers)
            if (player.isBot) Grow(player.user.hero, choice);
        return MatchMaker.Create(map, match, parameters) with { isCampaign = true };
    }

    /// <summary>The same battle once more, this time with friends.</summary>
    public BattleSetup AskForHelp(BattleSetup setup)
    {
        SocialUtils.player.binDataRaw.Set(HelpedKey + map.mapId, 1);
        Help(FindPerson(setup)!);
        return setup;
    }

    private void Help(Matching.UserInfo person)
    {
        if (booster != null) person.sharedModifiers = [.. person.sharedModifiers, booster.clientId];
    }

    private static Matching.UserInfo? FindPerson(BattleSetup setup) => Array.Find(setup.matchingResult.connectedPlayers, player => !player.isBot)?.user;

    private void Grow(Matching.HeroChoice opponent, Matching.HeroChoice own)
    {
        var most = campaign.growth.ElementAtOrDefault(Array.IndexOf(MapPointsModule.complexityTypes, complexity));
        opponent.level = int.Clamp(own.level, 1, int.Max(1, most.heroLevel));
        opponent.rank = int.Clamp(own.rank, 1, int.Max(1, most.heroRank));
        var cards = own.skills is { Length: > 0 } skills ? (int)skills.Average(card => card.level) : 1;
        opponent.skills = opponent.skills?.Select(card => card with { level = int.Clamp(cards, 1, int.Max(1, most.cardLevel)) }).ToArray();
    }
}
