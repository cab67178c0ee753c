using static VL2.Gameplay.Battle.Results;

namespace VL2.Gameplay;

/// <summary>
/// Tells the world outside how the match has ended for the players at this machine. The timers run for everybody, so that the
/// match stays the same on all machines; only the reports differ.
/// </summary>
public sealed partial class Player
{
    /// <summary>In seconds. Until then a late command can still turn the match.</summary>
    private const float ReportDelay = 1;

    /// <summary>Repeated ticks don't tell the same again, but a late command can turn a match that seemed to be over.</summary>
    private LocalStatus reported;

    /// <summary>The match server knows of a victory that the match itself may not see.</summary>
    internal bool isConfirmedWinner { get; private set; }

    /// <summary>The match server has confirmed the victory. Each client hears that at another time, so it changes nothing in the match.</summary>
    internal void ConfirmVictory() => ReportVictory(isConfirmed: true);

    /// <param name="reason">None for a draw.</param>
    private void SendDefeat(DefeatStatus reason)
    {
        ref var values = ref this.values;
        values.preDefeatReason = reason;
        values.sendDefeatTimer = ReportDelay;
        if (reason == DefeatStatus.Surrender || battle.setup.matchingParameters.emulator) ReportDefeat();
    }

    private void SendVictory()
    {
        values.winner = true;
        if (reported != LocalStatus.Victory) ReportVictory(isConfirmed: false);
    }

    private void ReportDefeat()
    {
        var outcome = values.preDefeatReason == DefeatStatus.None ? LocalStatus.Draw : LocalStatus.Defeat;
        if (localIndex < 0 || reported == outcome) return;
        reported = outcome;
        if (outcome == LocalStatus.Draw) battle.Draw();
        else battle.Defeat(userInfo!.messageChannelIdx, values.preDefeatReason);
    }

    private void ReportVictory(bool isConfirmed)
    {
        if (localIndex < 0) return;
        reported = LocalStatus.Victory;
        isConfirmedWinner |= isConfirmed;
        battle.Victory(userInfo!.messageChannelIdx, isConfirmed);
    }
}
