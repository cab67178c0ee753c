namespace VL2.Gameplay.Modules;

/// <summary>Times between ticks, in seconds.</summary>
public sealed class TimeModule(Battle battle) : ModuleBase(battle)
{
    /// <summary>More than these seconds have passed since a tick.</summary>
    public bool IsPast(long lastEventTick, float deltaTime) => GetDeltaTime(lastEventTick, battle.tick) > deltaTime;

    public float GetDeltaTime(long firstTick, long secondTick) => battle.GetTickTime(secondTick - firstTick);

    /// <summary>Whether a timer ends in this tick. One at 0 stands still.</summary>
    public static bool RunsOut(ref float timer, float deltaTime)
    {
        if (timer <= 0) return false;
        timer -= deltaTime;
        return timer <= 0;
    }
}
