using KX;

namespace VL2.Gameplay.Modules;

/// <summary>The match time in seconds, and its speed.</summary>
public sealed class TimeModule(Battle battle) : ModuleBase(battle)
{
    /// <summary>Changes the speed gradually.</summary>
    public TimeScales scales { get; } = new(battle);

    /// <summary>Seconds since the first tick.</summary>
    public float GetBattleTime() => GetTickTime(battle.tick);

    public float GetTickTime(long tick) => tick * Network.Module.ONE_TICK_TIME;

    /// <summary>The seconds that the clock of the match shows; -1 if there is no time to show.</summary>
    public float GetUITime() => battle.suddenDeathModule?.GetTime() ?? GetBattleTime();

    public float GetTimeScale(ModuleGroup group)
        => group == ModuleGroup.Gameplay ? battle.values.gameplayTimeScale : battle.values.commonTimeScale;

    /// <summary>Sets the speed of a group of modules. Negative values are ignored.</summary>
    public void SetTimeScale(ModuleGroup group, float scale)
    {
        if (scale < 0) return;
        if (group == ModuleGroup.Gameplay) battle.values.gameplayTimeScale = scale;
        else battle.values.commonTimeScale = scale;
    }

    /// <summary>The speed factor of the whole match, which changes during the preview of sudden death.</summary>
    public float GetSpeedFactor() => battle.suddenDeathModule?.GetSpeedFactor() ?? 1;

    /// <summary>The factor by which sudden death speeds up cooldowns and the gain of energy.</summary>
    public float GetSuddenDeathFactor() => battle.suddenDeathModule?.GetFactor() ?? 1;

    /// <summary>Whether a new interval of this length starts with the current tick; never for 0 seconds.</summary>
    public bool IsNewInterval(float seconds)
    {
        var (now, distance) = (battle.tick * Network.Module.ONE_TICK_TIME_MS, (long)(seconds * 1000));
        return distance > 0 && now / distance > (now - Network.Module.ONE_TICK_TIME_MS) / distance;
    }

    /// <summary>Whether more than this many seconds have passed since a tick.</summary>
    public bool IsPast(long lastEventTick, float deltaTime) => GetDeltaTime(lastEventTick, battle.tick) > deltaTime;

    public float GetDeltaTime(long firstTick, long secondTick) => GetTickTime(secondTick - firstTick);

    /// <summary>Counts a timer down. Returns true only in the tick in which it runs out.</summary>
    public static bool CountDown(ref float timer, float deltaTime)
    {
        if (timer <= 0) return false;
        timer -= deltaTime;
        return timer <= 0;
    }
}

/// <summary>Changes the speed of a match gradually.</summary>
public sealed class TimeScales(Battle battle)
{
    private ref Values values => ref battle.values.timeScales;

    /// <param name="seconds">The duration of the change, in real time.</param>
    public void ChangeTo(ModuleGroup group, float scale, float seconds)
    {
        Of(ref values, group) = seconds > 0 ? new() { from = battle.time.GetTimeScale(group), to = scale, seconds = seconds } : default;
        if (seconds <= 0) battle.time.SetTimeScale(group, scale);
    }

    /// <summary>Advances the gradual changes. Called at the start of each tick.</summary>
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

        /// <summary>The duration of the change in seconds; 0 if there is none.</summary>
        public float seconds;
        public float elapsed;
    }
}
