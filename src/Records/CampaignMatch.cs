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

    /// <summary>Set if the battle isn't for a map of the campaign, but against somebody who makes trouble in its land.</summary>
    public Skirmish? skirmish { get; protected init; }

    public MapHeader map => skirmish?.map ?? campaign.maps[index].mapInfo!;

    /// <summary>The number of the place where it is fought: of a map, or of such troublemakers.</summary>
    public int placeNumber => skirmish?.place.number ?? map.mapId;

    /// <summary>What is different for all who play on this map. Most maps have no such rules.</summary>
    public CustomRulesInfo? rules => skirmish == null ? campaign.maps[index].rules : null;

    /// <summary>What friends do for whoever asks them. On some maps nobody can help.</summary>
    public CustomRulesInfo? booster => map.booster ?? campaign.booster;

    /// <summary>Whether friends can be asked for help. On some maps they stand there from the beginning.</summary>
    public bool isHelpOffered => booster != null && !map.boosterActivatedByDefault;

    /// <summary>How strong opponents are there. That depends on the place alone, so whoever grows feels it.</summary>
    public CampaignGrowth growth => campaign.growth.ElementAtOrDefault(Array.IndexOf(MapPointsModule.complexityTypes, complexity));

    /// <param name="person">Who plays, with all that they have reached.</param>
    /// <param name="number">The number of this battle, from which its chance follows.</param>
    /// <param name="isHelped">Whether friends come, also where they don't stand from the beginning.</param>
    public BattleSetup Prepare(MatchRecords records, Matching.UserInfo person, long number, bool isHelped)
    {
        var parameters = new Matching.Parameters
        {
            emulator = true, withoutGameplayTimeout = true, mapId = map.mapId, aiComplexity = complexity, aiHero = skirmish?.hero,
            skirmish = skirmish?.place.number ?? 0, skirmishVictories = skirmish?.victories ?? 0,
        };
        var own = person.hero with { level = int.Max(person.hero.level, FindLeastLevel(records)) };
        var seated = person with { sharedModifiers = [.. person.sharedModifiers.Order(), .. FindHelp(isHelped)] }; // rules add up in their order
        var match = MatchRecords.Seat(map, number, parameters, seated) with { matcher = (int)BattleType.Campaign };
        seated.hero = own;
        foreach (var player in match.connectedPlayers)
            if (player.isBot) growth.GiveTo(player.user.hero);
        var setup = records.Create(map, match, parameters) with { isCampaign = true };
        return rules == null ? setup : setup with { startParameters = setup.startParameters with { specialRules = [rules.clientId] } };
    }

    /// <summary>The level that heroes have at least: in the first battle of all, those of newcomers can be stronger than they are.</summary>
    private int FindLeastLevel(MatchRecords records)
        => complexity == AIComplexity.Easy ? records.Get<FirstStartInfo>(first => first.mapId == map.mapId).FirstOrDefault()?.heroLevel ?? 0 : 0;

    private IEnumerable<int> FindHelp(bool isHelped) => booster != null && (isHelped || map.boosterActivatedByDefault) ? [booster.clientId] : [];
}
