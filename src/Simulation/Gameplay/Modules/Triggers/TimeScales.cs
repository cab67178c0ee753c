using KX;

namespace VL2.Gameplay.Modules.Triggers;

/// <summary>Lets the time of a match become slower or faster little by little.</summary>
public sealed class TimeScales(Battle battle)
{
    private ref Values values => ref battle.currentState.triggers.value.timeScales;

    /// <param name="seconds">So long it takes, by the clock of who watches.</param>
    public void ChangeTo(ModuleGroup group, float scale, float seconds)
    {
        var from = battle.time.GetTimeScale(group);
        Of(ref values, group) = new() { from = from, to = scale, seconds = seconds };
        if (seconds > 0) return;
        Of(ref values, group) = default;
        battle.time.SetTimeScale(group, scale);
    }

    internal void AdvanceTick()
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

        /// <summary>So long it takes; 0 while nothing changes.</summary>
        public float seconds;
        public float elapsed;
    }
}
