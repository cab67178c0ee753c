using VL2.Gameplay.Modules.Network;

namespace VL2.Gameplay;

/// <summary>Keeps the match in step with the clock. The client calls <see cref="UpdateTick"/> once per frame.</summary>
public sealed class TickClock(Battle battle)
{
    private long lastUpdateTime;

    /// <summary>The fraction of a millisecond that is left over when time is scaled.</summary>
    private float clockRemainder;

    public event Action? onReplayComplete;

    /// <summary>The time of the first tick. Later it is shifted, for example by pauses.</summary>
    public long gameStartTime { get; internal set; }

    /// <summary>The speed of the match relative to its clock; 0 stops it.</summary>
    public float timeScale { get; set; } = 1;

    /// <summary>The progress from the last tick to the next, from 0 to 1. It is used to interpolate movement between ticks.</summary>
    public float tickProgress => float.Clamp((now - gameStartTime) / (float)Module.ONE_TICK_TIME_MS - battle.tick, 0, 1);

    /// <summary>Seconds between the last tick and the current frame.</summary>
    public float timeSinceTick => tickProgress * Module.ONE_TICK_TIME;

    /// <summary>Seconds between the first tick and the current frame.</summary>
    public float shownTime => battle.time.GetBattleTime() + timeSinceTick;

    /// <summary>Seconds between a tick and the current frame.</summary>
    public float GetTimeSince(long tick) => battle.time.GetDeltaTime(tick, battle.tick) + timeSinceTick;

    private long now => battle.host.clock.now;

    /// <summary>The time at which a match that has just been loaded starts.</summary>
    /// <param name="useTimeout">Whether the players get some seconds to look around before the match starts.</param>
    public long GetTimeToMatchStart(bool useTimeout) => now + (useTimeout ? 5000 : 0);

    /// <summary>Whole seconds until the first tick.</summary>
    public int GetSecondsToStart() => (int)MathF.Floor(GetSecondsToStartFloat());

    public float GetSecondsToStartFloat() => (gameStartTime - now) / 1000f;

    /// <summary>Simulates all ticks that are due, unless the host runs out of time.</summary>
    public void UpdateTick()
    {
        battle.guard?.Check();
        var passed = now - lastUpdateTime;
        lastUpdateTime += passed;
        var deltaTime = long.Max(0, passed) / 1000f;
        battle.UpdateQuitting(deltaTime);
        if (battle.status == Battle.Status.WaitingForGameStart)
        {
            foreach (var module in battle.moduleList) module.Update(deltaTime);
            if (now >= gameStartTime) battle.OnBattleStarted();
        }
        if (battle.status == Battle.Status.Started) UpdateStarted(deltaTime, passed);
        else if (battle.status == Battle.Status.Paused && battle.canPause) gameStartTime += passed; // the match time stands still during a pause
    }

    public void LateUpdate(float deltaTime)
    {
        if (battle.status is not (Battle.Status.WaitingForGameStart or Battle.Status.Started)) return;
        foreach (var module in battle.moduleList) module.LateUpdate(deltaTime);
    }

    /// <summary>Sets the time of the first tick. The next <see cref="UpdateTick"/> counts only the time since this call as passed.</summary>
    public void StartAt(long time) => (gameStartTime, lastUpdateTime) = (time, now);

    private void UpdateStarted(float deltaTime, long passed)
    {
        if (battle.session.isOffline) return;
        ScaleTime(passed);
        var targetTick = battle.network.UpdateTicks();
        for (var played = 0; battle.tick < targetTick && battle.status == Battle.Status.Started; played++)
        {
            if (!battle.host.canSimulateMore(played))
            {
                FallBehind(targetTick);
                break;
            }
            if (battle.HasMode(Battle.Mode.Replay) && battle.tick >= battle.network.maxReplayTick) EndReplay();
            else battle.AdvanceTick();
        }
        battle.guard?.Remember();
        foreach (var module in battle.moduleList) module.Update(deltaTime);
    }

    /// <summary>
    /// Delays a local match by the ticks that are due, so that it doesn't have to catch up. A match on a server catches up in later frames.
    /// </summary>
    private void FallBehind(long targetTick)
    {
        if (!battle.session.isHosted) gameStartTime += (targetTick - battle.tick) * Module.ONE_TICK_TIME_MS;
    }

    private void ScaleTime(long passed)
    {
        clockRemainder += (timeScale - 1) * passed;
        var whole = (long)clockRemainder;
        clockRemainder -= whole;
        gameStartTime -= whole;
    }

    private void EndReplay()
    {
        battle.Stop();
        onReplayComplete?.Invoke();
    }
}
