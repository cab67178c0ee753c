using VL2.Gameplay.Modules.Network;

namespace VL2.Gameplay;

/// <summary>Lets a match follow the clock. Whoever shows a match calls <see cref="UpdateTick"/> once for each frame.</summary>
public sealed class BattleClock(Battle battle)
{
    private long lastUpdateTime;

    /// <summary>The part of a millisecond by which a faster or slower clock is ahead.</summary>
    private float clockRemainder;

    public event Action? onReplayComplete;

    /// <summary>The time of the first tick.</summary>
    public long gameStartTime { get; internal set; }

    /// <summary>How fast the match runs against its clock; at 0 it stands still.</summary>
    public float timeScale { get; set; } = 1;

    /// <summary>
    /// How far the clock has come from the last tick to the next, from 0 to 1. What moves in ticks is drawn in between, so that
    /// it glides.
    /// </summary>
    public float tickProgress => float.Clamp((now - gameStartTime) / (float)Module.ONE_TICK_TIME_MS - battle.tick, 0, 1);

    /// <summary>The seconds that a frame lies after the last tick.</summary>
    public float timeSinceTick => tickProgress * Module.ONE_TICK_TIME;

    /// <summary>Seconds from the first tick to the moment that a frame shows.</summary>
    public float shownTime => battle.time.GetBattleTime() + timeSinceTick;

    /// <summary>Seconds from a tick to the moment that a frame shows.</summary>
    public float GetTimeSince(long tick) => battle.time.GetDeltaTime(tick, battle.tick) + timeSinceTick;

    private long now => battle.host.clock.now;

    /// <summary>When a match on this machine starts, once it is loaded.</summary>
    /// <param name="useTimeout">Leaves the players a moment to look around.</param>
    public long GetTimeToMatchStart(bool useTimeout) => now + (useTimeout ? 5000 : 0);

    /// <summary>Whole seconds until the first tick.</summary>
    public int GetSecondsToStart() => (int)MathF.Floor(GetSecondsToStartFloat());

    public float GetSecondsToStartFloat() => (gameStartTime - now) / 1000f;

    /// <summary>Simulates all ticks that are due, however many they are, unless the host has no more time for them.</summary>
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
        else if (battle.status == Battle.Status.Paused && battle.canRest) gameStartTime += passed; // a pause takes no time from the match
    }

    public void LateUpdate(float deltaTime)
    {
        if (battle.status is not (Battle.Status.WaitingForGameStart or Battle.Status.Started)) return;
        foreach (var module in battle.moduleList) module.LateUpdate(deltaTime);
    }

    /// <summary>Makes this the time of the first tick. Frames don't make up for what has passed before: the loading, or a rest.</summary>
    public void StartAt(long time) => (gameStartTime, lastUpdateTime) = (time, now);

    private void UpdateStarted(float deltaTime, long passed)
    {
        if (battle.session.isOffline) return;
        ScaleTime(passed);
        var targetTick = battle.network.UpdateTicks();
        for (var played = 0; battle.tick < targetTick && battle.status == Battle.Status.Started; played++)
        {
            if (!battle.host.hasTimeAfter(played))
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

    /// <summary>Lets a match of this machine alone run slower, so that it has nothing to make up for. Other players don't wait.</summary>
    private void FallBehind(long targetTick)
    {
        if (!battle.session.isLed) gameStartTime += (targetTick - battle.tick) * Module.ONE_TICK_TIME_MS;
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
