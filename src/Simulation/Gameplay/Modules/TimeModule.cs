namespace VL2.Gameplay.Modules;

/// <summary>The time of the match itself, in seconds, and how fast it goes.</summary>
public sealed class TimeModule(Battle battle) : ModuleBase(battle)
{
    /// <summary>Changes how fast time goes, without a jolt.</summary>
    public TimeScales scales { get; } = new(battle);

    /// <summary>Seconds since the first tick.</summary>
    public float GetBattleTime() => GetTickTime(battle.tick);

    public float GetTickTime(long tick) => tick * Network.Module.ONE_TICK_TIME;

    /// <summary>The seconds to show: those of the match, or those left until sudden death or its end. -1 for none.</summary>
    public float GetUITime() => battle.suddenDeathModule?.GetTime() ?? GetBattleTime();

    public float GetTimeScale(ModuleGroup group)
        => group == ModuleGroup.Gameplay ? battle.values.gameplayTimeScale : battle.values.commonTimeScale;

    /// <summary>Changes how fast a group of modules lives. Nothing can run backwards.</summary>
    public void SetTimeScale(ModuleGroup group, float scale)
    {
        if (scale < 0) return;
        if (group == ModuleGroup.Gameplay) battle.values.gameplayTimeScale = scale;
        else battle.values.commonTimeScale = scale;
    }

    /// <summary>How fast everything goes since sudden death began.</summary>
    public float GetSpeedFactor() => battle.suddenDeathModule?.GetSpeedFactor() ?? 1;

    /// <summary>How much faster heroes gather energy since sudden death began.</summary>
    public float GetSuddenDeathFactor() => battle.suddenDeathModule?.GetFactor() ?? 1;

    /// <summary>Whether one of the moments is now that lie so far apart; never for 0 seconds.</summary>
    public bool IsOnceEvery(float seconds)
    {
        var (now, distance) = (battle.tick * Network.Module.ONE_TICK_TIME_MS, (long)(seconds * 1000));
        return distance > 0 && now / distance > (now - Network.Module.ONE_TICK_TIME_MS) / distance;
    }

    /// <summary>Whether more than these seconds have passed since a tick.</summary>
    public bool IsPast(long lastEventTick, float deltaTime) => GetDeltaTime(lastEventTick, battle.tick) > deltaTime;

    public float GetDeltaTime(long firstTick, long secondTick) => GetTickTime(secondTick - firstTick);

    /// <summary>Whether a timer ends in this tick. One at 0 stands still.</summary>
    public static bool RunsOut(ref float timer, float deltaTime)
    {
        if (timer <= 0) return false;
        timer -= deltaTime;
        return timer <= 0;
    }
}
