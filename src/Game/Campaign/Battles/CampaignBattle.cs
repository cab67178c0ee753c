using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Campaign;

/// <summary>A battle of a campaign that the player can fight, fights or has fought.</summary>
public sealed record CampaignBattle(CampaignMapInfo campaign, int index, AIComplexity complexity) : CampaignMatch(campaign, index, complexity)
{
    private const string HelpedKey = "Campaign.Helped.";

    /// <summary>Friends come once to each map, if they don't stand there from the beginning.</summary>
    public bool canBeHelped => booster != null && !map.boosterActivatedByDefault && SocialUtils.player.binDataRaw.Get(HelpedKey + map.mapId) == 0;

    /// <summary>The map says what to do, and there the player has what it teaches.</summary>
    public bool isLesson => map.tutorial && complexity == AIComplexity.Easy;

    /// <summary>None for matches that belong to no campaign.</summary>
    public static CampaignBattle? Find(BattleSetup setup)
    {
        if (!setup.isCampaign) return null;
        var mapId = setup.mapHeader.mapId;
        var campaign = CampaignManager.GetCampaignMapInfoGroups().FirstOrDefault(campaign => campaign.FindIndex(mapId) >= 0);
        return campaign == null ? null : new(campaign, campaign.FindIndex(mapId), setup.matchingParameters.aiComplexity);
    }

    /// <summary>Whether friends help the player there.</summary>
    public bool IsHelped(BattleSetup setup) => booster != null && FindPerson(setup).sharedModifiers.Contains(booster.clientId);

    /// <param name="hero">Who leads the player, unless the map has somebody else for that.</param>
    public BattleSetup Prepare(HeroInfo hero, bool isHelped = false)
    {
        Task.Run(() => RulesMark.Current); // to count it takes a moment, and the end of the battle needs it
        var number = SocialUtils.player.binData.campaign.ChooseNumber();
        var setup = Prepare(DatabaseManager.instance.sharedMatches, CampaignFighter.Describe(hero), number, isHelped);
        OwnSeat.SeeFrom(map, setup.matchingResult);
        return setup;
    }

    /// <summary>The same battle once more. Friends who have come stay.</summary>
    public BattleSetup Repeat(BattleSetup setup) => Prepare(HeroesManager.GetInfo(FindPerson(setup).hero.clientId)!, IsHelped(setup));

    /// <summary>The same battle once more, this time with friends.</summary>
    public BattleSetup AskForHelp(BattleSetup setup)
    {
        SocialUtils.player.binDataRaw.Set(HelpedKey + map.mapId, 1);
        return Prepare(HeroesManager.GetInfo(FindPerson(setup).hero.clientId)!, isHelped: true);
    }

    internal static Matching.UserInfo FindPerson(BattleSetup setup) => Array.Find(setup.matchingResult.connectedPlayers, player => !player.isBot)!.user;
}
