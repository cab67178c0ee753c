using KX.Content;
using Stage.Texts;
using VL2.Database;

namespace VL2.Gameplay.Summary;

/// <summary>The goal of a match, and its special rules.</summary>
public sealed record BattleGoal(WinModeInfo rules, RuleLine[] special)
{
    public static BattleGoal Of(Battle battle)
        => new(WinModeInfo.Find(battle.parameters.common.winMode, battle.mapHeader),
            [.. FindChosen(battle), .. FindPersonal(battle), .. FindOfNeighbours(battle), .. FindForAll(battle)]);

    /// <summary>The special rules that currently apply to all players: those of the match, of its map, and of sudden death.</summary>
    public static IEnumerable<RuleLine> FindForAll(Battle battle)
    {
        var drawn = battle.map.environment.customRulesConfig is { enabled: true, customRules: { Length: > 0 } all }
            ? all[battle.values.mapCustomRulesIndex] : null;
        var late = battle.suddenDeathModule is { areRulesInForce: true } module ? module.rules : null;
        return RuleLine.Of([.. battle.setup.FindSpecialRules(), battle.map.defaultCustomRules, drawn, late]);
    }

    private static IEnumerable<RuleLine> FindChosen(Battle battle)
    {
        var chosen = battle.setup.startParameters;
        if (chosen.manualMorale) yield return new("Options|ManualMoraleText");
        if (chosen.suddenDeathDisabled) yield return new("Options|NoSuddenDeathText");
    }

    /// <summary>
    /// The special rules of the first local player: their own bonuses, and the rules from their league and from neighbours in the match.
    /// </summary>
    private static IEnumerable<RuleLine> FindPersonal(Battle battle) => battle.players.firstLocalPlayerNotBot?.userInfo is not { } person ? []
        : RuleLine.Of([.. person.sharedModifiers.Select(battle.setup.findRules),
            battle.parameters.customConfigsByLeagueForPlayer.GetCustomRuleByLeagueMax(person.leagueId), .. battle.setup.FindRulesByNeighbours()]);

    /// <summary>The special rules that neighbours have in their league. Neighbours are well-known computer players.</summary>
    private static IEnumerable<RuleLine> FindOfNeighbours(Battle battle)
        => RuleLine.Of(battle.setup.matchingResult.connectedPlayers
            .Select(player => battle.setup.findNeighbour(player.user.id)?.GetCustomRuleByLeague(player.user.leagueId)));
}

/// <summary>A special rule of a match, described in one line.</summary>
/// <param name="write">Returns the description in the player's language.</param>
public readonly record struct RuleLine(PictureId picture, Func<string> write)
{
    private static readonly PictureId usual = "icon/options";

    public RuleLine(LocalizationKey text) : this(usual, () => Localization.Get(text)) { }

    /// <summary>The descriptions of rules. Rules without a text are left out.</summary>
    public static IEnumerable<RuleLine> Of(IEnumerable<CustomRulesInfo?> rules)
        => from rule in rules
           where rule?.keyGameplayTooltip.IsNone() == false
           let picture = rule.GetIconResource(IconSize.Normal)
           select new RuleLine(picture.isEmpty ? usual : picture, rule.Describe);

    /// <param name="numbers">The ids of the rules.</param>
    public static RuleLine[] Of(int[]? numbers)
        => [.. Of((numbers ?? [])
            .Select(number => Database.Managers.DatabaseManager.GetFilteredFirst<CustomRulesInfo>(rules => rules.clientId == number)))];
}
