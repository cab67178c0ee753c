using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;

namespace VL2.Database;

/// <summary>
/// A battle of a campaign: where it is fought, and how hard it is. The game makes it to play it, and the server once more to judge it. From the same
/// person and the same number both get the same battle, bit for bit.
/// </summary>
public record CampaignMatch(CampaignMapInfo campaign, int index, AIComplexity complexity)
{
    public CampaignMatch(Skirmish skirmish) : this(skirmish.campaign, skirmish.index, skirmish.complexity) => this.skirmish = skirmish;

    /// <summary>Where it isn't about the map of that land, but about somebody who makes trouble there.</summary>
    public Skirmish? skirmish { get; protected init; }

    public MapHeader map => skirmish?.map ?? campaign.maps[index].mapInfo!;

    /// <summary>That of the place: of a map, or of such troublemakers.</summary>
    public int placeNumber => skirmish?.place.number ?? map.mapId;

    /// <summary>What is different there for everybody; none on most maps.</summary>
    public CustomRulesInfo? rules => skirmish == null ? campaign.maps[index].rules : null;

    /// <summary>What friends do for whoever asks them. None if there is no such thing.</summary>
    public CustomRulesInfo? booster => map.booster ?? campaign.booster;

    /// <summary>Friends can be asked for it: they don't stand there from the beginning.</summary>
    public bool isHelpOffered => booster != null && !map.boosterActivatedByDefault;

    /// <summary>How far opponents have come there. It belongs to the place, whoever comes: so whoever grows feels it.</summary>
    public CampaignGrowth growth => campaign.growth.ElementAtOrDefault(Array.IndexOf(MapPointsModule.complexityTypes, complexity));

    /// <param name="person">All that they have reached.</param>
    /// <param name="number">That of the battle. Its chance follows from it.</param>
    /// <param name="isHelped">Friends come, also where they don't stand from the beginning.</param>
    public BattleSetup Prepare(MatchRecords records, Matching.UserInfo person, long number, bool isHelped)
    {
        var parameters = new Matching.Parameters
        {
            emulator = true, withoutGameplayTimeout = true, mapId = map.mapId, aiComplexity = complexity, aiHero = skirmish?.hero,
            skirmish = skirmish?.place.number ?? 0, skirmishVictories = skirmish?.victories ?? 0,
        };
        var own = person.hero;
        var seated = person with { sharedModifiers = [.. person.sharedModifiers.Order(), .. FindHelp(isHelped)] }; // rules add up in their order
        var match = MatchRecords.Seat(map, number, parameters, seated) with { matcher = (int)BattleType.Campaign };
        seated.hero = own;
        foreach (var player in match.connectedPlayers)
            if (player.isBot) growth.GiveTo(player.user.hero);
        var setup = records.Create(map, match, parameters) with { isCampaign = true };
        return rules == null ? setup : setup with { startParameters = setup.startParameters with { specialRules = [rules.clientId] } };
    }

    private IEnumerable<int> FindHelp(bool isHelped) => booster != null && (isHelped || map.boosterActivatedByDefault) ? [booster.clientId] : [];
}
