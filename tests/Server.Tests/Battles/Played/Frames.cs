using System.Diagnostics;
using VL2.Gameplay;

namespace Server.Tests.Battles.Played;

/// <summary>Statistics about a client's frames.</summary>
internal sealed class Frames
{
    /// <summary>How often the match was rolled back because commands of others came too late.</summary>
    public int returns { get; private set; }

    /// <summary>The most ticks by which the match was rolled back.</summary>
    public long deepestReturn { get; private set; }

    /// <summary>The slowest frame in milliseconds. A client that returns to a match replays all of it in one frame.</summary>
    public double slowest { get; private set; }

    public void Play(Battle battle)
    {
        var (tick, lateTick, start) = (battle.tick, battle.network.GetOldestEventTick(), Stopwatch.GetTimestamp());
        battle.clock.UpdateTick();
        slowest = double.Max(slowest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        if (lateTick <= 0 || lateTick >= tick || battle.network.GetOldestEventTick() >= 0) return;
        returns++;
        deepestReturn = long.Max(deepestReturn, tick - lateTick);
    }
}
