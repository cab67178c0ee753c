using System.Diagnostics;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Matches;

namespace Playthrough;

/// <summary>
/// Slows down campaign battles that run ahead of real time, because the server doesn't accept results of faster ones. Battles that fell behind on a
/// slow computer may catch up.
/// </summary>
internal sealed class CampaignPace
{
    private Battle? battle;
    private long start;

    /// <summary>Waits before a frame if the battle is ahead of real time.</summary>
    public void Keep()
    {
        if (WindowSystem.Find<GameplayScreen>()?.gameplay.battle is not { setup.isCampaign: true, isQuitCalled: false } current) return;
        if (battle != current) (battle, start) = (current, Stopwatch.GetTimestamp());
        var ahead = battle.time.GetBattleTime() - Stopwatch.GetElapsedTime(start).TotalSeconds;
        if (ahead > 0) Thread.Sleep(TimeSpan.FromSeconds(ahead));
    }
}
