using VL2.Gameplay.Scripts;

namespace VL2.Gameplay;

/// <summary>Follows the clock. Whoever shows a match calls <see cref="UpdateTick"/> once for each frame.</summary>
public sealed partial class Battle
{
    private long lastUpdateTime;

    /// <summary>The part of a millisecond by which a faster or slower clock is ahead.</summary>
    private float clockRemainder;

    public event Action? onReplayComplete;

    /// <summary>For tests.</summary>
    public StateGuard? guard { get; set; }

    /// <summary>The time of the first tick.</summary>
    public long gameStartTime { get; internal set; }

    /// <summary>How fast the match runs against its clock; at 0 it stands still.</summary>
    public float timeScale { get; set; } = 1;

    /// <summary>Simulates all ticks that are due, however many they are.</summary>
    public void UpdateTick()
    {
        guard?.Check();
        var passed = host.clock.now - lastUpdateTime;
        lastUpdateTime += passed;
        var deltaTime = long.Max(0, passed) / 1000f;
        UpdateQuitting(deltaTime);
        if (status == Status.WaitingForGameStart)
        {
            foreach (var module in moduleList) module.Update(deltaTime);
            if (host.clock.now >= gameStartTime) OnBattleStarted();
        }
        if (status == Status.Started) UpdateStarted(deltaTime, passed);
        else if (status == Status.Paused && (HasMode(Mode.Replay) || !setup.matchingParameters.real)) gameStartTime += passed;
    }

    public void LateUpdate(float deltaTime)
    {
        if (status is not (Status.WaitingForGameStart or Status.Started)) return;
        foreach (var module in moduleList) module.LateUpdate(deltaTime);
    }

    private void UpdateStarted(float deltaTime, long passed)
    {
        if (isOffline) return;
        ScaleTime(passed);
        var targetTick = network.UpdateTicks();
        while (tick < targetTick && status == Status.Started)
        {
            if (HasMode(Mode.Replay) && tick >= network.maxReplayTick) EndReplay();
            else AdvanceTick();
        }
        guard?.Remember();
        foreach (var module in moduleList) module.Update(deltaTime);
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
        Stop();
        onReplayComplete?.Invoke();
    }
}
