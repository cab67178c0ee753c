using VL2.Database;
using static VL2.Database.SuddenDeathInfo;

namespace VL2.Gameplay.Modules;

/// <summary>
/// Brings a match that lasts too long to its end. After a pause for breath, in which everything slows down, heroes gather energy
/// faster; when the last count has run out, the side with the most buildings wins.
/// </summary>
public sealed class SuddenDeathModule(Battle battle) : ModuleBase(battle)
{
    private readonly SuddenDeathInfo parameters = battle.parameters.suddenDeath.GetInfo(battle.setup.minHeroRank)!;

    private long startTick => (battle.mapHeader.suddenDeathTick > 0 ? battle.mapHeader.suddenDeathTick : parameters.tick)
        + (battle.battleRoyal == null ? 0 : battle.map.environment.battleRoyal.addTicksForSuddenDeath);

    private long previewEndTick => startTick + parameters.ticksForPreview;

    private long endTick => previewEndTick + parameters.GetCounterPhaseInfo(CounterPhaseType.BeforeMatchEnd).tick;

    private long lastTick => long.Max(endTick, previewEndTick + 1);

    /// <summary>The sets of special rules of which one is drawn. Those of the match itself count already.</summary>
    public CustomRulesInfo[] configs { get; } =
        [.. (FindConfigs(battle, battle.parameters.suddenDeath.GetInfo(battle.setup.minHeroRank)!) ?? []).Except(battle.setup.FindSpecialRules())];

    /// <summary>Special rules that all players have from the end of the pause on.</summary>
    public CustomRulesInfo? rules { get; private set; }

    public bool areRulesInForce => battle.tick >= firstTickOfRules;

    /// <summary>Whether the rules count for the first time in this tick.</summary>
    internal bool areRulesNew => battle.tick == firstTickOfRules;

    /// <summary>The tick from which the rules count, and their own times: nobody waits for what was promised.</summary>
    internal long firstTickOfRules => previewEndTick + 1;

    /// <summary>Whether the last count has run out.</summary>
    public bool isTimeOver => battle.tick > lastTick;

    /// <summary>Whether the match needs sudden death. Only long matches of several people do: alone everyone takes the time they like.</summary>
    internal static bool IsNeeded(Battle battle) => !battle.setup.isCampaign && !battle.setup.startParameters.suddenDeathDisabled
        && !battle.mapHeader.suddenDeathDisabled && !battle.HasMode(Battle.Mode.Editor)
        && battle.parameters.suddenDeath.GetInfo(battle.setup.minHeroRank) is { tick: >= 0 } parameters
        && FindConfigs(battle, parameters) is not { Length: 0 };

    public bool IsSuddenDeath() => battle.tick > startTick;

    /// <summary>Whether this is the pause in which players are told what comes. People who watch a replay know it already.</summary>
    public bool IsSuddenDeathPreview() => GetCurrentPhase() == CounterPhaseType.None && !battle.HasMode(Battle.Mode.Replay);

    /// <summary>Whether the last seconds before a phase are counted aloud.</summary>
    public bool IsSuddenDeathCounter() => !battle.HasMode(Battle.Mode.Replay) && GetCurrentPhase() switch
    {
        CounterPhaseType.BeforePreview => startTick - battle.tick < parameters.tickForCounterBeforePreview,
        CounterPhaseType.BeforeMatchEnd => battle.tick <= endTick && endTick - battle.tick < parameters.tickForCounterBeforeMatchEnd,
        _ => false,
    };

    /// <summary>How fast everything goes.</summary>
    public float GetSpeedFactor() => GetCurrentPhase() == CounterPhaseType.None ? parameters.speedFactorOnPreview : 1;

    /// <summary>How fast heroes gather energy.</summary>
    public float GetFactor() => areRulesInForce ? parameters.speedFactorAfterSuddenDeath : 1;

    /// <summary>Whether <see cref="GetTime"/> tells what is left, and not how long the match has lasted.</summary>
    public bool countsDown => !parameters.defaultTimeCount;

    /// <summary>The seconds that the clock shows; -1 for none.</summary>
    public float GetTime() => parameters.defaultTimeCount ? battle.time.GetBattleTime() : GetCurrentPhase() switch
    {
        CounterPhaseType.BeforePreview => battle.time.GetTickTime(startTick - battle.tick),
        CounterPhaseType.BeforeMatchEnd => battle.time.GetTickTime(endTick - battle.tick),
        _ => -1,
    };

    /// <summary>To what the clock counts down; none during the pause between the two.</summary>
    public CounterPhaseType GetCurrentPhase() => battle.tick <= startTick ? CounterPhaseType.BeforePreview
        : battle.tick > previewEndTick ? CounterPhaseType.BeforeMatchEnd
        : CounterPhaseType.None;

    /// <summary>Seconds until the pause is over.</summary>
    public float GetPreviewPhaseTime() => battle.time.GetTickTime(previewEndTick - battle.tick);

    /// <summary>Draws the special rules, before there are any players.</summary>
    internal void DrawRules()
    {
        if (configs.Length > 0) rules = configs[battle.random.GetInt(0, configs.Length)];
    }

    public override void AdvanceTick(float deltaTime)
    {
        if (battle.tick == lastTick && battle.gameMod.values.isActive) EndMatch();
    }

    /// <summary>
    /// The special rules for the lowest league among the people, or else for the next one below it that has a list. A league with an empty list has
    /// no sudden death, and where there is no list at all there are no special rules.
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

    /// <summary>Lets the side with the most buildings win. Of three or more sides several can win together.</summary>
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

    /// <summary>The buildings of a team. What somebody who has given up still holds for a moment doesn't count.</summary>
    private static int CountPoints(Player[] team)
        => team.Sum(player => player.values.dead ? 0 : player.buildings.GetPointsCount());
}
