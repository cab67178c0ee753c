/*
 * Gathers the rule sets that apply to a player from the map, the hero and the league.
 * FindCustomRules picks the neutral or the user source, then keeps what suits multiplayer or
 * campaign. Both sources may yield null and leave the filtering to it.
 */
using VL2.Database;

namespace VL2.Gameplay;

public sealed partial class Player
{
    /// <summary>The special rules for this player, in the order in which they add up.</summary>
    private List<CustomRulesInfo> FindCustomRules()
    {
        var all = info.isNeutral ? GetRulesOfNeutral() : userInfo == null ? [] : GetRulesOfUser(userInfo.hero.rank, userInfo.leagueId);
        // OfType also drops the nulls, so a missing rule set needs no check in the sources.
        return [.. all.OfType<CustomRulesInfo>().Where(rules => battle.isMultiplayer ? rules.useInMultiplayer : rules.useInCampaign)];
    }

    private IEnumerable<CustomRulesInfo?> GetRulesOfNeutral()
    {
        // With nobody connected DefaultIfEmpty supplies 0, where Max alone would throw.
        var highestLeague = battle.setup.matchingResult.connectedPlayers.Select(player => player.user.leagueId).DefaultIfEmpty().Max();
        return [battle.map.neutralPlayerCustomRules, battle.parameters.customConfigsByLeagueForNeutral.GetCustomRuleByLeagueMax(highestLeague)];
    }

    private IEnumerable<CustomRulesInfo?> GetRulesOfUser(int heroRank, int league)
    {
        yield return battle.map.defaultCustomRules;
        foreach (var rules in heroInfo?.customRulesInfo ?? []) yield return rules;
        if (!battle.setup.startParameters.heroEqualsLevel)
            foreach (var ofRank in heroInfo?.heroCustomRulesInfo?.customRulesForRanks ?? [])
                if (ofRank.rank == heroRank) yield return ofRank.customRulesInfo;
        // The index is kept in battle.values and must lie within the map's list; just one of its
        // rule sets applies.
        if (battle.map.environment.customRulesConfig is { enabled: true, customRules: { Length: > 0 } ofMap })
            yield return ofMap[battle.values.mapCustomRulesIndex];
        yield return battle.parameters.customConfigsByLeagueForPlayer.GetCustomRuleByLeagueMax(league);
    }
}
