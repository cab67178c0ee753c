using KX;

namespace VL2.Gameplay.Modules;

/// <summary>Lets the time of a match become slower or faster little by little.</summary>
public sealed class TimeScales(Battle battle)
{
    private ref Values values => ref battle.values.timeScales;

    /// <param name="seconds">How long it takes, by the clock of who watches.</param>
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
