using VL2.Database;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay;

/// <summary>Finds the special rules for a player, in the order in which they add up.</summary>
internal static class RuleSources
{
    public static IEnumerable<CustomRulesInfo> Find(Player player)
    {
        var battle = player.battle;
        var all = player.info.isNeutral ? OfNeutral(battle)
            : player.userInfo == null ? []
            : OfUser(battle, player.heroInfo, player.userInfo);
        return all.OfType<CustomRulesInfo>().Where(rules => battle.isMultiplayer ? rules.useInMultiplayer : rules.useInCampaign);
    }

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
        if (!equalsLevel) yield return hero?.heroCustomRulesInfo?.GetRules(user.hero.rank);
        if (battle.map.environment.customRulesConfig is { enabled: true, customRules: { Length: > 0 } ofMap })
            yield return ofMap[battle.values.mapCustomRulesIndex];
        yield return battle.parameters.customConfigsByLeagueForPlayer.GetCustomRuleByLeagueMax(user.leagueId);
        foreach (var rules in OfTree(battle, user.hero)) yield return rules;
    }

    /// <summary>The hero's own tree counts only where others play by the same numbers.</summary>
    private static IEnumerable<CustomRulesInfo?> OfTree(Battle battle, Matching.HeroChoice hero)
        => battle.setup.startParameters.ignoreHeroPassiveTree || battle.setup.isCampaign ? []
            : hero.passiveSkills.Select(skill => battle.setup.findHeroPassive(skill.skillId)?.GetLevel(skill.level));
}
