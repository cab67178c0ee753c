using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay;

/// <summary>Finds the special rules for a player, in the order in which they add up.</summary>
internal static class RuleSources
{
    public static CustomRule[] Find(Player player)
    {
        var battle = player.battle;
        if (player.info.isNeutral) return [.. Flatten(battle, OfNeutral(battle))];
        if (player.userInfo is not { } user) return [];
        CustomRule[] first = [.. Flatten(battle, OfUser(battle, user))];
        var isHeroLeftOut = Array.Exists(first, rule => rule is PlayerIgnoreHeroPassive && rule.IsValid(player));
        return
        [
            .. first,
            .. isHeroLeftOut ? [] : Flatten(battle, player.heroInfo?.customRulesInfo ?? []),
            .. OfGear(battle, player.heroInfo, user.hero, !battle.ContainsFlag(BattleFlags.NoArtifacts)
                && !Array.Exists(first, rule => rule is Artifacts { withArtifacts: false } && rule.IsValid(player))),
            .. Flatten(battle, OfRank(battle, player.heroInfo, user.hero.rank)),
            .. Flatten(battle, OfMap(battle, user)),
            .. Flatten(battle, battle.setup.FindSpecialRules()),
            .. isHeroLeftOut ? [] : OfTree(battle, user.hero),
            .. Flatten(battle, player.aiComplexityInfo?.passiveSkills ?? []),
            .. Flatten(battle, player.isBot ? battle.setup.findNeighbour(user.id)?.botCustomRules ?? [] : battle.setup.FindRulesByNeighbours()),
        ];
    }

    /// <summary>Those that come when the match has lasted too long.</summary>
    public static CustomRule[] FindLate(Player player)
        => player.userInfo == null ? [] : [.. Flatten(player.battle, [player.battle.suddenDeathModule?.rules])];

    private static IEnumerable<CustomRule> Flatten(Battle battle, IEnumerable<CustomRulesInfo?> records)
        => records.OfType<CustomRulesInfo>().Where(record => battle.isMultiplayer ? record.useInMultiplayer : record.useInCampaign)
        .SelectMany(record => record.rules);

    private static IEnumerable<CustomRulesInfo?> OfNeutral(Battle battle)
    {
        var highestLeague = battle.setup.matchingResult.connectedPlayers.Select(player => player.user.leagueId).DefaultIfEmpty().Max();
        return [battle.map.neutralPlayerCustomRules, battle.parameters.customConfigsByLeagueForNeutral.GetCustomRuleByLeagueMax(highestLeague)];
    }

    /// <summary>What the player brings along for all heroes, and what the map has for everybody.</summary>
    private static IEnumerable<CustomRulesInfo?> OfUser(Battle battle, Matching.UserInfo user)
        => [.. battle.setup.startParameters.heroEqualsLevel ? [] : user.sharedModifiers.Select(battle.setup.findRules),
            battle.map.defaultCustomRules];

    /// <summary>Where people meet, what they wear changes only what is seen and heard.</summary>
    private static IEnumerable<CustomRule> OfGear(Battle battle, HeroInfo? hero, Matching.HeroChoice choice, bool withArtifacts)
    {
        if (battle.setup.startParameters.ignoreHeroPassiveTree) return [];
        var (gear, isShared) = (battle.setup.gear, battle.setup.matchingResult.isShared);
        var worn = new StarCount(gear.Place(hero, choice.gear, choice.forged));
        return
        [
            .. isShared ? [] : worn.FindRules(gear),
            .. withArtifacts ? worn.artifacts.SelectMany(artifact => isShared ? artifact.looks : artifact.rules) : [],
        ];
    }

    private static IEnumerable<CustomRulesInfo?> OfRank(Battle battle, HeroInfo? hero, int rank)
        => battle.setup.startParameters.heroEqualsLevel ? []
            : (hero?.heroCustomRulesInfo?.customRulesForRanks ?? []).Where(ofRank => ofRank.rank == rank).Select(ofRank => ofRank.customRulesInfo);

    private static IEnumerable<CustomRulesInfo?> OfMap(Battle battle, Matching.UserInfo user)
    {
        if (battle.map.environment.customRulesConfig is { enabled: true, customRules: { Length: > 0 } ofMap })
            yield return ofMap[battle.values.mapCustomRulesIndex];
        yield return battle.parameters.customConfigsByLeagueForPlayer.GetCustomRuleByLeagueMax(user.leagueId);
    }

    /// <summary>The hero's own tree doesn't count where somebody plays alone for the campaign.</summary>
    private static IEnumerable<CustomRule> OfTree(Battle battle, Matching.HeroChoice hero)
        => battle.setup.startParameters.ignoreHeroPassiveTree || battle.setup.isCampaign ? []
            : hero.passiveSkills.SelectMany(skill => battle.setup.findHeroPassive(skill.skillId)?.GetLevel(skill.level) ?? []);
}
