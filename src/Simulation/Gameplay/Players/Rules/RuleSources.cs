using VL2.Database;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay;

/// <summary>Finds the special rules for a player, in the order in which they add up.</summary>
internal static class RuleSources
{
    public static CustomRule[] Find(Player player)
    {
        var battle = player.battle;
        if (player.info.isNeutral) return Flatten(battle, OfNeutral(battle));
        return player.userInfo is not { } user ? [] : [.. Flatten(battle, OfUser(battle, player.heroInfo, user)), .. OfTree(battle, user.hero)];
    }

    private static CustomRule[] Flatten(Battle battle, IEnumerable<CustomRulesInfo?> records)
        => [.. records.OfType<CustomRulesInfo>().Where(record => battle.isMultiplayer ? record.useInMultiplayer : record.useInCampaign).SelectMany(record => record.rules)];

    private static IEnumerable<CustomRulesInfo?> OfNeutral(Battle battle)
    {
        var highestLeague = battle.setup.matchingResult.connectedPlayers.Select(player => player.user.leagueId).DefaultIfEmpty().Max();
        return [battle.map.neutralPlayerCustomRules, battle.parameters.customConfigsByLeagueForNeutral.GetCustomRuleByLeagueMax(highestLeague)];
    }

    private static IEnumerable<CustomRulesInfo?> OfUser(Battle battle, HeroInfo? hero, Matching.UserInfo user)
    {
        var equalsLevel = battle.setup.startParameters.heroEqualsLevel;
        if (!equalsLevel)
            foreach (var modifier in user.sharedModifiers) yield return battle.setup.findRules(modifier);
        yield return battle.map.defaultCustomRules;
        foreach (var rules in hero?.customRulesInfo ?? []) yield return rules;
        if (!equalsLevel)
            foreach (var ofRank in hero?.heroCustomRulesInfo?.customRulesForRanks ?? [])
                if (ofRank.rank == user.hero.rank) yield return ofRank.customRulesInfo;
        if (battle.map.environment.customRulesConfig is { enabled: true, customRules: { Length: > 0 } ofMap })
            yield return ofMap[battle.values.mapCustomRulesIndex];
        yield return battle.parameters.customConfigsByLeagueForPlayer.GetCustomRuleByLeagueMax(user.leagueId);
    }

    /// <summary>The hero's own tree doesn't count where somebody plays alone for the campaign.</summary>
    private static IEnumerable<CustomRule> OfTree(Battle battle, Matching.HeroChoice hero)
        => battle.setup.startParameters.ignoreHeroPassiveTree || battle.setup.isCampaign ? []
            : hero.passiveSkills.SelectMany(skill => battle.setup.findHeroPassive(skill.skillId)?.GetLevel(skill.level) ?? []);
}
