using System.Diagnostics;
using VL2.Gameplay;

namespace Server.Tests.Battles.Played;

/// <summary>What the frames of a client are like.</summary>
internal sealed class Frames
{
    /// <summary>How often commands of others have come too late, so that the match has gone back for them.</summary>
    public int returns { get; private set; }

    /// <summary>How many ticks the match has gone back at most.</summary>
    public long deepestReturn { get; private set; }

    /// <summary>How many milliseconds the slowest frame took. A client that comes back into a match plays all of it in one frame.</summary>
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
