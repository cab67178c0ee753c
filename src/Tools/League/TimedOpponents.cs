using System.Diagnostics;
using VL2.Gameplay;
using VL2.Gameplay.Modules.AI;

namespace Tools.League;

/// <summary>Computer players with a stopwatch beside them.</summary>
internal sealed class TimedOpponents(Battle battle) : Module(battle)
{
    /// <summary>In milliseconds, for each of them in each frame.</summary>
    public List<double> times { get; } = [];

    protected override void Update(AIBase bot, float deltaTime)
    {
        var start = Stopwatch.GetTimestamp();
        base.Update(bot, deltaTime);
        times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }
}
