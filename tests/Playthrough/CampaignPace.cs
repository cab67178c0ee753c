using System.Diagnostics;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Matches;

namespace Playthrough;

/// <summary>
/// Holds battles of the campaign back where they are ahead of the clock on the wall: the server believes in none that was faster. Where the machine
/// is slow they may make up for it.
/// </summary>
internal sealed class CampaignPace
{
    private Battle? battle;
    private long start;

    /// <summary>Waits before a frame if the battle is ahead.</summary>
    public void Keep()
    {
        if (WindowSystem.Find<GameplayScreen>()?.gameplay.battle is not { setup.isCampaign: true, isQuitCalled: false } current) return;
        if (battle != current) (battle, start) = (current, Stopwatch.GetTimestamp());
        var ahead = battle.time.GetBattleTime() - Stopwatch.GetElapsedTime(start).TotalSeconds;
        if (ahead > 0) Thread.Sleep(TimeSpan.FromSeconds(ahead));
    }
}
