using VL2.Database;
using DefeatStatus = VL2.Gameplay.Battle.Results.DefeatStatus;

namespace VL2.Gameplay.Modules;

/// <summary>
/// Brings a match that lasts too long to its end. After a pause for breath, in which everything slows down, heroes gather energy
/// faster; when the last count has run out, the side with the most buildings wins.
/// </summary>
public sealed class SuddenDeathModule : ModuleBase
{
    private readonly SuddenDeathInfo parameters;

    public SuddenDeathModule(Battle battle) : base(battle)
    {
        parameters = battle.parameters.suddenDeath.GetInfo(battle.minHeroRank)!;
        values.factor = values.speedFactor = 1;
        values.index = -1;
    }

    private ref Values values => ref battle.currentState.suddenDeath.value;

    private long startTick => parameters.tick
        + (battle.battleRoyal == null ? 0 : battle.map.environment.battleRoyal.addTicksForSuddenDeath);

    private long previewEndTick => startTick + parameters.ticksForPreview;

    private long endTick => previewEndTick + parameters.GetCounterPhaseInfo(SuddenDeathInfo.CounterPhaseType.BeforeMatchEnd).tick;

    /// <summary>Only long matches of several people need it: alone everyone takes the time they like.</summary>
    internal static bool IsNeeded(Battle battle) => !battle.setup.isCampaign && !battle.setup.startParameters.suddenDeathDisabled
        && !battle.mapHeader.suddenDeathDisabled && !battle.HasMode(Battle.Mode.Editor)
        && battle.parameters.suddenDeath.GetInfo(battle.minHeroRank)?.tick >= 0;

    public bool IsSuddenDeath() => values.isSuddenDeath;

    /// <summary>The pause in which players are told what comes.</summary>
    public bool IsSuddenDeathPreview() => values.isSuddenDeath && battle.tick < previewEndTick;

    /// <summary>The last seconds before a phase are counted aloud.</summary>
    public bool IsSuddenDeathCounter() => battle.tick < startTick
        ? battle.tick >= startTick - parameters.tickForCounterBeforePreview && parameters.tickForCounterBeforePreview >= 0
        : battle.tick >= endTick - parameters.tickForCounterBeforeMatchEnd && battle.tick < endTick
            && parameters.tickForCounterBeforeMatchEnd >= 0;

    /// <summary>How fast everything goes.</summary>
    public float GetSpeedFactor() => values.speedFactor;

    /// <summary>How fast heroes gather energy.</summary>
    public float GetFactor() => values.factor;

    /// <summary>The seconds that the clock shows; -1 for none.</summary>
    public float GetTime() => parameters.defaultTimeCount ? battle.GetBattleTime() : GetCurrentPhase() switch
    {
        SuddenDeathInfo.CounterPhaseType.BeforePreview => battle.GetTickTime(startTick - battle.tick),
        SuddenDeathInfo.CounterPhaseType.BeforeMatchEnd => battle.GetTickTime(endTick - battle.tick),
        _ => -1,
    };

    public float GetPreviewPhaseTime() => battle.GetTickTime(previewEndTick - battle.tick);

    public SuddenDeathInfo.CounterPhaseType GetCurrentPhase() => battle.tick <= startTick
        ? SuddenDeathInfo.CounterPhaseType.BeforePreview
        : battle.tick > previewEndTick ? SuddenDeathInfo.CounterPhaseType.BeforeMatchEnd : SuddenDeathInfo.CounterPhaseType.None;

    /// <summary>Draws the rules for the lowest league among the people in the match.</summary>
    public override void OnLoadBegin()
    {
        var rules = GetConfigs();
        if (rules.Length > 0) values.index = battle.random.GetInt(0, rules.Length);
    }

    public override void AdvanceTick(float deltaTime)
    {
        if (battle.tick == startTick)
        {
            values.isSuddenDeath = true;
            values.speedFactor = parameters.speedFactorOnPreview;
        }
        if (battle.tick == previewEndTick)
        {
            values.speedFactor = 1;
            values.factor = parameters.speedFactorAfterSuddenDeath;
        }
        if (battle.tick == long.Max(endTick, previewEndTick + 1)) EndMatch();
    }

    /// <summary>The rules among which one is drawn.</summary>
    public CustomRulesInfo[] GetConfigs()
    {
        var people = battle.players.players.Where(player => !player.isBot);
        var league = people.Select(player => player.userInfo?.leagueId ?? 0).DefaultIfEmpty(int.MaxValue).Min();
        return parameters.customConfigsByLeague?.FirstOrDefault(item => item.leagueIndex == league).list ?? [];
    }

    private void EndMatch()
    {
        battle.view.PlaySound(parameters.playerDeathSfx, null);
        var teams = battle.players.teams.Where(team => team.Length > 0).ToList();
        if (teams.Count == 0) return;
        var most = teams.Max(CountPoints);
        var first = teams.Where(team => CountPoints(team) == most).ToList();
        if (first.Count == teams.Count)
        {
            battle.gameMod.ForceDraw();
            return;
        }
        foreach (var team in teams)
            foreach (var player in team)
            {
                if (first.Contains(team)) player.Victory(false, false);
                else if (first.Count > 1) player.Draw();
                else player.Defeat(DefeatStatus.Lose);
            }
    }

    private static int CountPoints(Player[] team) => team.Sum(player => player.GetPointsCount());

    public struct Values
    {
        public bool isSuddenDeath;
        public float factor;
        public float speedFactor;

        /// <summary>Which of the rules for this league was drawn; -1 for none.</summary>
        public int index;
    }
}
