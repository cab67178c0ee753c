using VL2.Gameplay.Modules;
using Network = VL2.Gameplay.Modules.Network;

namespace VL2.Gameplay;

public sealed partial class Battle
{
    /// <summary>Seconds since the first tick.</summary>
    public float GetBattleTime() => GetTickTime(tick);

    /// <summary>
    /// How far the clock has come from the last tick to the next, from 0 to 1. What moves in ticks is drawn in between, so that it
    /// glides.
    /// </summary>
    public float tickProgress
        => float.Clamp((host.clock.now - gameStartTime) / (float)Network.Module.ONE_TICK_TIME_MS - tick, 0, 1);

    /// <summary>The seconds that a frame lies after the last tick.</summary>
    public float timeSinceTick => tickProgress * Network.Module.ONE_TICK_TIME;

    public float GetTickTime(long tick) => tick * Network.Module.ONE_TICK_TIME;

    /// <summary>The seconds to show: those of the match, or those left until sudden death or its end. -1 for none.</summary>
    public float GetUITime() => suddenDeathModule?.GetTime() ?? GetBattleTime();

    /// <summary>When a match on this machine starts, once it is loaded.</summary>
    /// <param name="useTimeout">Leaves the players a moment to look around.</param>
    public long GetTimeToMatchStart(bool useTimeout) => host.clock.now + (useTimeout ? 5000 : 0);

    /// <summary>Whole seconds until the first tick.</summary>
    public int GetSecondsToStart() => (int)MathF.Floor(GetSecondsToStartFloat());

    public float GetSecondsToStartFloat() => (gameStartTime - host.clock.now) / 1000f;

    public float GetTimeScale(ModuleGroup group) => group == ModuleGroup.Gameplay ? values.gameplayTimeScale : values.commonTimeScale;

    /// <summary>Nothing can run backwards.</summary>
    public void SetTimeScale(ModuleGroup group, float scale)
    {
        if (scale < 0) return;
        if (group == ModuleGroup.Gameplay) values.gameplayTimeScale = scale;
        else values.commonTimeScale = scale;
    }

    /// <summary>How fast everything goes since sudden death began.</summary>
    public float GetSpeedFactor() => suddenDeathModule?.GetSpeedFactor() ?? 1;

    /// <summary>How much faster heroes gather energy since sudden death began.</summary>
    public float GetSuddenDeathFactor() => suddenDeathModule?.GetFactor() ?? 1;
}
