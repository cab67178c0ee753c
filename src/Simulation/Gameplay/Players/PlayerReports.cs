using VL2.Gameplay.Modules;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Gameplay;

/// <summary>
/// Tells the world outside how the match has ended for the players at this machine. The timers run for everybody, so that the
/// match stays the same on all machines; only the reports differ.
/// </summary>
public sealed class PlayerReports(Player player)
{
    /// <summary>For how many seconds a late command can still turn the match.</summary>
    private const float ReportDelay = 1;
    private const int TicksToReport = 31;

    /// <summary>After how many ticks, some ten seconds, the end is certain: the match server passes nothing on that comes later.</summary>
    private const int LongestDoubt = 330;

    private readonly Battle battle = player.battle;

    /// <summary>What was told last. Repeated ticks don't tell the same again, but a late command can turn a match that seemed to be over.</summary>
    private LocalStatus reported;

    /// <summary>Whether the match server has confirmed a victory that the match itself may not see. It is final.</summary>
    public bool isConfirmedWinner { get; private set; }

    /// <summary>Whether the match is over for the player, who hasn't left before that.</summary>
    public bool isFoughtOut => outcome != LocalStatus.None && (outcome != LocalStatus.Defeat || values.preDefeatReason == DefeatStatus.Lose);

    /// <summary>
    /// Whether nobody can have ordered anything before the end that isn't known here. Between people only the match server knows that.
    /// </summary>
    private bool isCertain => battle.canRest || battle.session.lastSyncTick > values.endTick || battle.tick > values.endTick + LongestDoubt;

    /// <summary>Whether somebody at this machine still fights: as long as that is so it isn't over here.</summary>
    private bool othersPlayOn => Array.Exists(battle.players.localPlayers, other => other.isLocalNotBot && !other.values.dead);

    /// <summary>How the match has ended for the player, also while nobody has been told yet; none as long as it goes on.</summary>
    public LocalStatus outcome => !player.values.ended ? LocalStatus.None
        : player.values.winner || values.sendVictoryTimer > 0 ? LocalStatus.Victory
        : values.preDefeatReason == DefeatStatus.None ? LocalStatus.Draw
        : LocalStatus.Defeat;

    private ref Values values => ref player.values.reports;

    /// <summary>The match server has confirmed the victory. Each client hears that at another time, so it changes nothing in the match.</summary>
    internal void ConfirmVictory() => ReportVictory(isConfirmed: true);

    internal void AdvanceTick(float deltaTime)
    {
        TimeModule.RunsOut(ref values.sendDefeatTimer, deltaTime);
        if (TimeModule.RunsOut(ref values.sendVictoryTimer, deltaTime)) player.values.winner = true;
        if (player.values.ended && values is { sendDefeatTimer: <= 0, sendVictoryTimer: <= 0 } && isCertain) Report();
    }

    /// <param name="reason">Why the player has lost; none for a draw.</param>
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
        battle.reports.timeInDoubt = battle.time.GetDeltaTime(values.endTick + TicksToReport, battle.tick);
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

        /// <summary>The tick in which the match was over for the player.</summary>
        public int endTick;

        /// <summary>What the player will be told; none for a draw.</summary>
        public DefeatStatus preDefeatReason;
    }
}
