using KX.Content;
using Stage.Texts;
using VL2.Database;

namespace VL2.Gameplay.Story;

/// <summary>What is to be done in a match, and what is otherwise in it than usual.</summary>
public sealed record BattleGoal(WinModeInfo rules, RuleLine[] special)
{
    public static BattleGoal Of(Battle battle)
        => new(WinModeInfo.Find(battle.parameters.common.winMode, battle.mapHeader),
            [.. FindChosen(battle), .. FindBrought(battle), .. FindOfNeighbours(battle), .. FindForAll(battle)]);

    /// <summary>
    /// The special rules that count for everybody: those of the match and of its map, the one that some maps draw each time, and the one that comes
    /// when a match lasts too long.
    /// </summary>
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
    /// The rules that only the first person here has: from friends who help them, from their league, and from the neighbours whom they meet.
    /// </summary>
    private static IEnumerable<RuleLine> FindBrought(Battle battle) => battle.players.firstLocalPlayerNotBot?.userInfo is not { } person ? []
        : RuleLine.Of([.. person.sharedModifiers.Select(battle.setup.findRules),
            battle.parameters.customConfigsByLeagueForPlayer.GetCustomRuleByLeagueMax(person.leagueId), .. battle.setup.FindRulesByNeighbours()]);

    /// <summary>The rules that neighbours have for themselves alone, since people of such a league have come.</summary>
    private static IEnumerable<RuleLine> FindOfNeighbours(Battle battle)
        => RuleLine.Of(battle.setup.matchingResult.connectedPlayers
            .Select(player => battle.setup.findNeighbour(player.user.id)?.GetCustomRuleByLeague(player.user.leagueId)));
}

/// <summary>Something that is otherwise than usual in a match, in one line.</summary>
/// <param name="write">Writes the rule in the language of the player.</param>
public readonly record struct RuleLine(PictureId picture, Func<string> write)
{
    private static readonly PictureId usual = "icon/options";

    public RuleLine(LocalizationKey text) : this(usual, () => Localization.Get(text)) { }

    /// <summary>Tells of rules. Some need no words.</summary>
    public static IEnumerable<RuleLine> Of(IEnumerable<CustomRulesInfo?> rules)
        => from rule in rules
           where rule?.keyGameplayTooltip.IsNone() == false
           let picture = rule.GetIconResource(IconSize.Normal)
           select new RuleLine(picture.isEmpty ? usual : picture, rule.Describe);

    /// <param name="numbers">The numbers of the rules that only one match has.</param>
    public static RuleLine[] Of(int[]? numbers)
        => [.. Of((numbers ?? [])
            .Select(number => Database.Managers.DatabaseManager.GetFilteredFirst<CustomRulesInfo>(rules => rules.clientId == number)))];
}
