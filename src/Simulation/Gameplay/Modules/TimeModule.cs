using KX;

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

    /// <summary>Whether another interval of so many seconds begins with this tick; never for 0 seconds.</summary>
    public bool IsOnceEvery(float seconds)
    {
        var (now, distance) = (battle.tick * Network.Module.ONE_TICK_TIME_MS, (long)(seconds * 1000));
        return distance > 0 && now / distance > (now - Network.Module.ONE_TICK_TIME_MS) / distance;
    }

    /// <summary>Whether more than so many seconds have passed since a tick.</summary>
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

/// <summary>Lets the time of a match become slower or faster little by little.</summary>
public sealed class TimeScales(Battle battle)
{
    private ref Values values => ref battle.values.timeScales;

    /// <param name="seconds">How long it takes, by the clock of whoever watches.</param>
    public void ChangeTo(ModuleGroup group, float scale, float seconds)
    {
        Of(ref values, group) = seconds > 0 ? new() { from = battle.time.GetTimeScale(group), to = scale, seconds = seconds } : default;
        if (seconds <= 0) battle.time.SetTimeScale(group, scale);
    }

    /// <summary>Changes the speed before a tick, so that it is as long for all modules of a group.</summary>
    internal void BeginTick()
    {
        Advance(ModuleGroup.Common);
        Advance(ModuleGroup.Gameplay);
    }

    private void Advance(ModuleGroup group)
    {
        ref var change = ref Of(ref values, group);
        if (change.seconds <= 0) return;
        change.elapsed += Network.Module.ONE_TICK_TIME;
        battle.time.SetTimeScale(group, Arithmetic.Lerp(change.from, change.to, Arithmetic.Clamp01(change.elapsed / change.seconds)));
        if (change.elapsed >= change.seconds) change = default;
    }

    private static ref Change Of(ref Values values, ModuleGroup group)
    {
        if (group == ModuleGroup.Gameplay) return ref values.gameplay;
        return ref values.common;
    }

    public struct Values
    {
        public Change common;
        public Change gameplay;
    }

    public struct Change
    {
        public float from;
        public float to;

        /// <summary>How many seconds the change takes; 0 while nothing changes.</summary>
        public float seconds;
        public float elapsed;
    }
}
