namespace VL2.Gameplay.Story;

/// <summary>What is to be done in a match, and what is otherwise in it than usual.</summary>
public sealed record BattleGoal(WinModeInfo rules, RuleLine[] special)
{
    public static BattleGoal Of(Battle battle)
        => new(WinModeInfo.Find(battle.parameters.common.winMode, battle.mapHeader),
            [.. FindChosen(battle), .. FindBrought(battle), .. FindForAll(battle)]);

    /// <summary>Those of the match, and of the map: some have others each time. When it lasts too long another can come.</summary>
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

    /// <summary>What the first person here has that others don't, such as friends who help, or by those whom they meet.</summary>
    private static IEnumerable<RuleLine> FindBrought(Battle battle) => battle.players.firstLocalPlayerNotBot?.userInfo is not { } person ? []
        : RuleLine.Of([.. person.sharedModifiers.Select(battle.setup.findRules), .. battle.setup.FindRulesByNeighbours()]);
}
