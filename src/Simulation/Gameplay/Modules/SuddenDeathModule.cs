using VL2.Database;
using static VL2.Database.SuddenDeathInfo;

namespace VL2.Gameplay.Modules;

/// <summary>
/// Sudden death, which ends matches that take too long. After an announcement, called preview, heroes gain energy faster and special rules can apply.
/// When the countdown that follows ends, the team with the most buildings wins.
/// </summary>
public sealed class SuddenDeathModule(Battle battle) : ModuleBase(battle)
{
    private readonly SuddenDeathInfo parameters = battle.parameters.suddenDeath.GetInfo(battle.setup.minHeroRank)!;

    private long startTick => (battle.mapHeader.suddenDeathTick > 0 ? battle.mapHeader.suddenDeathTick : parameters.tick)
        + (battle.battleRoyal == null ? 0 : battle.map.environment.battleRoyal.addTicksForSuddenDeath);

    private long previewEndTick => startTick + parameters.ticksForPreview;

    private long endTick => previewEndTick + parameters.GetCounterPhaseInfo(CounterPhaseType.BeforeMatchEnd).tick;

    private long lastTick => long.Max(endTick, previewEndTick + 1);

    /// <summary>The sets of special rules, one of which is drawn. Those that already apply to the match are excluded.</summary>
    public CustomRulesInfo[] configs { get; } =
        [.. (FindConfigs(battle, battle.parameters.suddenDeath.GetInfo(battle.setup.minHeroRank)!) ?? []).Except(battle.setup.FindSpecialRules())];

    /// <summary>The special rules that apply to all players after the preview.</summary>
    public CustomRulesInfo? rules { get; private set; }

    public bool areRulesInForce => battle.tick >= firstTickOfRules;

    /// <summary>Whether this is the first tick in which the rules apply.</summary>
    internal bool areRulesNew => battle.tick == firstTickOfRules;

    /// <summary>The first tick in which the rules apply. Timers within the rules start then, too.</summary>
    internal long firstTickOfRules => previewEndTick + 1;

    /// <summary>Whether the last countdown has ended.</summary>
    public bool isTimeOver => battle.tick > lastTick;

    /// <summary>Whether the match uses sudden death. Campaign battles and the map editor never do.</summary>
    internal static bool IsNeeded(Battle battle) => !battle.setup.isCampaign && !battle.setup.startParameters.suddenDeathDisabled
        && !battle.mapHeader.suddenDeathDisabled && !battle.HasMode(Battle.Mode.Editor)
        && battle.parameters.suddenDeath.GetInfo(battle.setup.minHeroRank) is { tick: >= 0 } parameters
        && FindConfigs(battle, parameters) is not { Length: 0 };

    public bool IsSuddenDeath() => battle.tick > startTick;

    /// <summary>Whether the preview is running. Always false in replays.</summary>
    public bool IsSuddenDeathPreview() => GetCurrentPhase() == CounterPhaseType.None && !battle.HasMode(Battle.Mode.Replay);

    /// <summary>Whether the last seconds before the preview or the end of the match are being counted down.</summary>
    public bool IsSuddenDeathCounter() => !battle.HasMode(Battle.Mode.Replay) && GetCurrentPhase() switch
    {
        CounterPhaseType.BeforePreview => startTick - battle.tick < parameters.tickForCounterBeforePreview,
        CounterPhaseType.BeforeMatchEnd => battle.tick <= endTick && endTick - battle.tick < parameters.tickForCounterBeforeMatchEnd,
        _ => false,
    };

    /// <summary>The speed factor of the match, which is lower during the preview.</summary>
    public float GetSpeedFactor() => GetCurrentPhase() == CounterPhaseType.None ? parameters.speedFactorOnPreview : 1;

    /// <summary>The factor for the speed at which heroes gain energy and skills cool down.</summary>
    public float GetFactor() => areRulesInForce ? parameters.speedFactorAfterSuddenDeath : 1;

    /// <summary>Whether <see cref="GetTime"/> returns the remaining time, not that since the start of the match.</summary>
    public bool countsDown => !parameters.defaultTimeCount;

    /// <summary>The seconds that the clock shows; -1 for none.</summary>
    public float GetTime() => parameters.defaultTimeCount ? battle.time.GetBattleTime() : GetCurrentPhase() switch
    {
        CounterPhaseType.BeforePreview => battle.time.GetTickTime(startTick - battle.tick),
        CounterPhaseType.BeforeMatchEnd => battle.time.GetTickTime(endTick - battle.tick),
        _ => -1,
    };

    /// <summary>The event that comes next: the preview or the end of the match. None during the preview.</summary>
    public CounterPhaseType GetCurrentPhase() => battle.tick <= startTick ? CounterPhaseType.BeforePreview
        : battle.tick > previewEndTick ? CounterPhaseType.BeforeMatchEnd
        : CounterPhaseType.None;

    /// <summary>Seconds until the end of the preview.</summary>
    public float GetPreviewPhaseTime() => battle.time.GetTickTime(previewEndTick - battle.tick);

    /// <summary>Draws the special rules. Called before the players are created.</summary>
    internal void DrawRules()
    {
        if (configs.Length > 0) rules = configs[battle.random.GetInt(0, configs.Length)];
    }

    public override void AdvanceTick(float deltaTime)
    {
        if (battle.tick == lastTick && battle.gameMod.values.isActive) EndMatch();
    }

    /// <summary>
    /// The sets of special rules from which sudden death draws one. They depend on the lowest league among the human players. An empty list disables
    /// sudden death; null only means that it has no special rules.
    /// </summary>
    private static CustomRulesInfo[]? FindConfigs(Battle battle, SuddenDeathInfo parameters)
    {
        var people = battle.setup.matchingResult.connectedPlayers.Where(player => !player.isBot);
        var league = people.Select(player => player.user.leagueId).DefaultIfEmpty(int.MaxValue).Min();
        SuddenDeathInfo.Item? nearest = null;
        foreach (var item in parameters.customConfigsByLeague ?? [])
            if (item.leagueIndex <= league && (nearest == null || item.leagueIndex >= nearest.Value.leagueIndex)) nearest = item;
        return nearest == null ? null : nearest.Value.list ?? [];
    }

    /// <summary>
    /// Ends the match. The team with the most buildings wins. Several teams can win together, but if all have equally many buildings, it is a draw.
    /// </summary>
    private void EndMatch()
    {
        battle.view.PlaySound(parameters.playerDeathSfx, null);
        var teams = battle.players.teams.Where(team => team.Length > 0).ToList();
        if (teams.Count == 0) return;
        var most = teams.Max(CountPoints);
        var first = teams.FindAll(team => CountPoints(team) == most);
        if (first.Count == teams.Count) battle.gameMod.ForceDraw();
        else if (first.Count == 1) battle.gameMod.End(first[0][0]);
        else battle.gameMod.ForceDraw(winners: [.. first.SelectMany(team => team)]);
    }

    /// <summary>Counts the buildings of a team, without those of defeated players.</summary>
    private static int CountPoints(Player[] team)
        => team.Sum(player => player.values.dead ? 0 : player.buildings.GetPointsCount());
}
