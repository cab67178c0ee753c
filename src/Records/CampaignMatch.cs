using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;

namespace VL2.Database;

/// <summary>A battle of a campaign. The client plays it, and the server creates exactly the same battle again to check the result.</summary>
public record CampaignMatch(CampaignMapInfo campaign, int index, AIComplexity complexity)
{
    public CampaignMatch(CampaignSkirmish skirmish) : this(skirmish.campaign, skirmish.index, skirmish.complexity) => this.skirmish = skirmish;

    /// <summary>The skirmish with troublemakers; null if this is a battle for one of the campaign's own maps.</summary>
    public CampaignSkirmish? skirmish { get; protected init; }

    public MapHeader map => skirmish?.map ?? campaign.maps[index].mapInfo!;

    /// <summary>The number of the map, or of the troublemakers' place.</summary>
    public int placeNumber => skirmish?.place.number ?? map.mapId;

    /// <summary>Special rules for all players; null for none.</summary>
    public CustomRulesInfo? rules => skirmish == null ? campaign.maps[index].rules : null;

    /// <summary>The help of friends, as rules; null on maps where friends can't help.</summary>
    public CustomRulesInfo? booster => map.booster ?? campaign.booster;

    /// <summary>Whether the player can ask friends for help. On some maps they help from the beginning.</summary>
    public bool isHelpOffered => booster != null && !map.boosterActivatedByDefault;

    /// <summary>
    /// The levels of the computer players' heroes and cards. They don't depend on the player's own levels, so that players notice their progress.
    /// </summary>
    public CampaignBotLevels growth => campaign.growth.ElementAtOrDefault(Array.IndexOf(MapPointsModule.complexityTypes, complexity));

    /// <param name="person">The player, with their progress.</param>
    /// <param name="number">The number of this battle, which is its random seed.</param>
    /// <param name="isHelped">Whether the player has asked friends for help. On some maps friends help in any case.</param>
    public BattleSetup Prepare(MatchRecords records, Matching.UserInfo person, long number, bool isHelped)
    {
        var parameters = new Matching.Parameters
        {
            emulator = true, withoutGameplayTimeout = true, mapId = map.mapId, aiComplexity = complexity, aiHero = skirmish?.hero,
            skirmish = skirmish?.place.number ?? 0, skirmishVictories = skirmish?.victories ?? 0,
        };
        var own = person.hero with { level = int.Max(person.hero.level, FindMinLevel(records)) };
        var seated = person with { sharedModifiers = [.. person.sharedModifiers.Order(), .. FindHelp(isHelped)] }; // same order on client and server
        var match = MatchRecords.AssignSeats(map, number, parameters, seated) with { matcher = (int)BattleType.Campaign };
        seated.hero = own;
        foreach (var player in match.connectedPlayers)
            if (player.isBot) growth.Equip(player.user.hero);
        var setup = records.Create(map, match, parameters) with { isCampaign = true };
        return rules == null ? setup : setup with { startParameters = setup.startParameters with { specialRules = [rules.clientId] } };
    }

    /// <summary>
    /// Returns the minimum level of the player's hero; 0 for none. Only the first map of the game has one, and only for its easiest battle.
    /// </summary>
    private int FindMinLevel(MatchRecords records)
        => complexity == AIComplexity.Easy ? records.Get<FirstStartInfo>(first => first.mapId == map.mapId).FirstOrDefault()?.heroLevel ?? 0 : 0;

    private IEnumerable<int> FindHelp(bool isHelped) => booster != null && (isHelped || map.boosterActivatedByDefault) ? [booster.clientId] : [];
}
