using VL2.Gameplay.Modules;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Gameplay;

/// <summary>
/// Reports how the match has ended for the player. Only the results of local players are reported, but the timers run for all players, so that the
/// state of the match is the same on all clients.
/// </summary>
public sealed class PlayerResultReports(Player player)
{
    /// <summary>For how many seconds the report of a result waits for late commands that could change it.</summary>
    private const float ReportDelay = 1;
    private const int TicksToReport = 31;

    /// <summary>The result is final this many ticks (about eleven seconds) after the end, even without a confirmation by the match server.</summary>
    private const int MaxConfirmationTicks = 330;

    private readonly Battle battle = player.battle;

    /// <summary>The last reported result. It isn't part of the match's state, so that going back in time doesn't reset it.</summary>
    private LocalStatus reported;

    /// <summary>Whether the match server has confirmed the player's victory. Only set for local players.</summary>
    public bool isConfirmedWinner { get; private set; }

    /// <summary>Whether the match has ended for the player, but not because they gave up or were disconnected.</summary>
    public bool isPlayedToEnd => outcome != LocalStatus.None && (outcome != LocalStatus.Defeat || values.preDefeatReason == DefeatStatus.Lose);

    /// <summary>Whether the result counts as final, so that it can be reported.</summary>
    private bool isCertain => battle.canPause || battle.session.lastSyncTick > values.endTick || battle.tick > values.endTick + MaxConfirmationTicks;

    /// <summary>Whether another human player at this machine hasn't been defeated.</summary>
    private bool othersPlayOn => Array.Exists(battle.players.localPlayers, other => other.isLocalNotBot && !other.values.dead);

    /// <summary>The player's result, even if it hasn't been reported yet; None until the match has ended for the player.</summary>
    public LocalStatus outcome => !player.values.ended ? LocalStatus.None
        : player.values.winner || values.sendVictoryTimer > 0 ? LocalStatus.Victory
        : values.preDefeatReason == DefeatStatus.None ? LocalStatus.Draw
        : LocalStatus.Defeat;

    private ref Values values => ref player.values.reports;

    /// <summary>
    /// Called when the match server has confirmed the player's victory. The message can reach each client at a different tick, so this method must
    /// not change the match's state.
    /// </summary>
    internal void ConfirmVictory() => ReportVictory(isConfirmed: true);

    internal void AdvanceTick(float deltaTime)
    {
        TimeModule.CountDown(ref values.sendDefeatTimer, deltaTime);
        if (TimeModule.CountDown(ref values.sendVictoryTimer, deltaTime)) player.values.winner = true;
        if (player.values.ended && values is { sendDefeatTimer: <= 0, sendVictoryTimer: <= 0 } && isCertain) Report();
    }

    /// <param name="reason">The reason for the defeat; None for a draw.</param>
    internal void OnDefeat(DefeatStatus reason)
    {
        values.preDefeatReason = reason;
        values.sendDefeatTimer = ReportDelay;
        values.endTick = (int)battle.tick;
        if (reason == DefeatStatus.Surrender || battle.setup.matchingParameters.emulator) Report();
    }

    internal void OnVictory()
    {
        values.sendVictoryTimer = ReportDelay;
        values.endTick = (int)battle.tick;
    }

    private void Report()
    {
        var outcome = this.outcome;
        if (player.localIndex < 0 || reported == outcome || isConfirmedWinner) return;
        reported = outcome;
        battle.reports.resultDelay = battle.time.GetDeltaTime(values.endTick + TicksToReport, battle.tick);
        if (outcome == LocalStatus.Victory) ReportVictory(isConfirmed: false);
        else if (outcome == LocalStatus.Draw) battle.reports.Draw();
        else if (!othersPlayOn) battle.reports.Defeat(player.userInfo!.messageChannelIdx, values.preDefeatReason);
    }

    private void ReportVictory(bool isConfirmed)
    {
        if (player.localIndex < 0) return;
        reported = LocalStatus.Victory;
        isConfirmedWinner |= isConfirmed;
        battle.reports.Victory(player.userInfo!.messageChannelIdx, isConfirmed);
    }

    public struct Values
    {
        public float sendDefeatTimer;
        public float sendVictoryTimer;

        /// <summary>The tick in which the match ended for the player.</summary>
        public int endTick;

        /// <summary>The reason for the player's defeat; None for a draw or a victory.</summary>
        public DefeatStatus preDefeatReason;
    }
}
