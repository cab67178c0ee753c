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

    /// <summary>Ticks are repeated, reports aren't.</summary>
    private bool isReported;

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
        if (!isReported) ReportVictory(false);
    }

    private void ReportDefeat()
    {
        if (localIndex < 0 || isReported) return;
        isReported = true;
        battle.Defeat(userInfo!.messageChannelIdx, values.preDefeatReason);
    }

    private void ReportDraw()
    {
        if (localIndex >= 0) battle.Draw();
    }

    private void ReportVictory(bool victoryResponse)
    {
        if (localIndex < 0) return;
        isReported = true;
        battle.Victory(userInfo!.messageChannelIdx, victoryResponse);
    }
}
