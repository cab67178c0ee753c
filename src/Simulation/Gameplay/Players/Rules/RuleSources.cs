/*
 * Gathers a player's rules from the user, hero, gear, rank, map, match and opponent into plain
 * arrays. PlayerRules calls FindArtifacts first and passes the result to Find, then gets the rules
 * for sudden death from FindLate. Sources that are stored as records go through Flatten, which
 * drops missing ones and those not meant for the current mode. RuleList later walks the arrays
 * from front to back, so their order decides the outcome of chained rules.
 */
using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay;

/// <summary>Collects the special rules of a player, in the order in which they are applied.</summary>
internal static class RuleSources
{
    /// <param name="artifacts">The player's active artifacts.</param>
    public static CustomRule[] Find(Player player, ArtifactInfo[] artifacts)
    {
        var battle = player.battle;
        // Checked before userInfo, so that the neutral player gets its own rules whether or not it
        // has user data.
        if (player.info.isNeutral) return [.. Flatten(battle, OfNeutral(battle))];
        if (player.userInfo is not { } user) return [];
        // Made into an array because it is both searched on the next line and returned as the
        // first part of the result.
        CustomRule[] first = [.. Flatten(battle, OfUser(battle, user))];
        // Decided once, while the rules are gathered. It leaves out the hero's own rules and the
        // skill tree, but gear and rank still count.
        var isHeroLeftOut = Array.Exists(first, rule => rule is PlayerIgnoreHeroPassive && rule.IsValid(player));
        // Moving a source changes results. If one rule adds 0.5 and another doubles, a factor of 1
        // becomes 3 in this order but 2.5 in the other.
        return
        [
            .. first,
            .. isHeroLeftOut ? [] : Flatten(battle, player.heroInfo?.customRulesInfo ?? []),
            .. OfGear(player, artifacts),
            .. Flatten(battle, OfRank(battle, player.heroInfo, user.hero.rank)),
            .. Flatten(battle, OfMap(battle, user)),
            .. Flatten(battle, battle.setup.FindSpecialRules()),
            .. isHeroLeftOut ? [] : OfTree(battle, user.hero),
            .. Flatten(battle, player.aiComplexityInfo?.passiveSkills ?? []),
            .. Flatten(battle, player.isBot ? OfNeighbour(battle, user) : battle.setup.FindRulesByNeighbours()),
        ];
    }

    /// <summary>The artifacts worn by the player's hero. Some matches disable them.</summary>
    public static ArtifactInfo[] FindArtifacts(Player player)
    {
        var battle = player.battle;
        if (player.info.isNeutral || player.userInfo is not { } user || battle.ContainsFlag(BattleFlags.NoArtifacts)) return [];
        // Only the user's and the map's default rules can switch artifacts off here. Rules from
        // gear can't be asked, since they depend on this result.
        return Flatten(battle, OfUser(battle, user)).Any(rule => rule is Artifacts { withArtifacts: false } && rule.IsValid(player)) ? []
            : [.. CountGear(player).artifacts];
    }

    /// <summary>The rules that apply from sudden death on.</summary>
    public static CustomRule[] FindLate(Player player)
        => player.userInfo == null ? [] : [.. Flatten(player.battle, [player.battle.suddenDeathModule?.rules])];

    /// <summary>
    /// OfType removes null entries, so the sources can return missing records without checking. The
    /// order of the records, and of the rules in each, is kept.
    /// </summary>
    private static IEnumerable<CustomRule> Flatten(Battle battle, IEnumerable<CustomRulesInfo?> records)
        => records.OfType<CustomRulesInfo>().Where(record => battle.isMultiplayer ? record.useInMultiplayer : record.useInCampaign)
            .SelectMany(record => record.rules);

    private static IEnumerable<CustomRulesInfo?> OfNeutral(Battle battle)
    {
        // DefaultIfEmpty keeps Max from failing when nobody is connected. With players in leagues
        // 2 and 5, the neutral player gets the rules looked up for 5.
        var highestLeague = battle.setup.matchingResult.connectedPlayers.Select(player => player.user.leagueId).DefaultIfEmpty().Max();
        return [battle.map.neutralPlayerCustomRules, battle.parameters.customConfigsByLeagueForNeutral.GetCustomRuleByLeagueMax(highestLeague)];
    }

    /// <summary>The rules that the player has with any hero, and the default rules of the map.</summary>
    private static IEnumerable<CustomRulesInfo?> OfUser(Battle battle, Matching.UserInfo user)
        => [.. battle.setup.startParameters.heroEqualsLevel ? [] : user.sharedModifiers.Select(battle.setup.findRules),
            battle.map.defaultCustomRules];

    /// <summary>The rules of the hero's gear. In matches between several people, gear only affects looks and sounds.</summary>
    private static IEnumerable<CustomRule> OfGear(Player player, ArtifactInfo[] artifacts)
        => player.battle.setup.matchingResult.isShared ? artifacts.SelectMany(artifact => artifact.looks)
            : [.. CountGear(player).FindRules(player.battle.setup.gear), .. artifacts.SelectMany(artifact => artifact.rules)];

    /// <summary>
    /// Without the passive tree or a chosen hero the count is empty. The setting thus turns off
    /// gear as well as the tree.
    /// </summary>
    private static StarCount CountGear(Player player)
        => player.battle.setup.startParameters.ignoreHeroPassiveTree || player.userInfo?.hero is not { } choice ? new([])
            : new(player.battle.setup.gear.Place(player.heroInfo, choice.gear, choice.forged));

    /// <summary>
    /// The rank must match exactly: a hero of rank 3 gets the entries for 3, not also those for 1
    /// and 2.
    /// </summary>
    private static IEnumerable<CustomRulesInfo?> OfRank(Battle battle, HeroInfo? hero, int rank)
        => battle.setup.startParameters.heroEqualsLevel ? []
            : (hero?.heroCustomRulesInfo?.customRulesForRanks ?? []).Where(ofRank => ofRank.rank == rank).Select(ofRank => ofRank.customRulesInfo);

    private static IEnumerable<CustomRulesInfo?> OfMap(Battle battle, Matching.UserInfo user)
    {
        // The pattern makes sure that the list isn't empty before it is indexed. One entry is
        // chosen, so mapCustomRulesIndex must be set and within the list before the rules are
        // gathered.
        if (battle.map.environment.customRulesConfig is { enabled: true, customRules: { Length: > 0 } ofMap })
            yield return ofMap[battle.values.mapCustomRulesIndex];
        yield return battle.parameters.customConfigsByLeagueForPlayer.GetCustomRuleByLeagueMax(user.leagueId);
    }

    /// <summary>
    /// Find uses this for bots only. The neighbour's general rules come before those for the
    /// league, and without a neighbour there are none.
    /// </summary>
    private static IEnumerable<CustomRulesInfo?> OfNeighbour(Battle battle, Matching.UserInfo user)
        => battle.setup.findNeighbour(user.id) is not { } neighbour ? []
            : [.. neighbour.botCustomRules, neighbour.GetCustomRuleByLeague(user.leagueId)];

    /// <summary>The rules of the hero's skill tree, if the match uses it.</summary>
    private static IEnumerable<CustomRule> OfTree(Battle battle, Matching.HeroChoice hero)
        => battle.setup.startParameters.ignoreHeroPassiveTree || battle.setup.isCampaign ? []
            : hero.passiveSkills.SelectMany(skill => battle.setup.findHeroPassive(skill.skillId)?.GetLevel(skill.level) ?? []);
}
