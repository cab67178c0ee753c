using VL2.Gameplay.Modules;

namespace VL2.Gameplay.Scripts;

/// <summary>
/// Remembers how a match stood at the end of every tick, so that two runs of it can be compared. It belongs into the last place
/// among the modules (<see cref="Host.ModuleSlot.FogOfWar"/>).
/// </summary>
/// <param name="keptTick">The tick of which the whole state is kept.</param>
public sealed class RunTrace(Battle battle, long keptTick = -1) : ModuleBase(battle)
{
    private readonly List<ulong> hashes = [];
    private readonly BattleState keptState = new();

    /// <summary>What is simulated again takes the place of what was there before.</summary>
    public override void AdvanceTick(float deltaTime)
    {
        var tick = (int)battle.tick;
        while (hashes.Count <= tick) hashes.Add(0);
        hashes[tick] = battle.currentState.GetFullHash();
        if (tick == keptTick) keptState.CopyFrom(battle.currentState);
    }

    /// <summary>Names the first tick and the first value in which two runs differ, or none.</summary>
    /// <param name="play">Plays a match to its end, the same way each time, and keeps the state of a tick.</param>
    /// <param name="playAgain">Plays the match that should be the same.</param>
    public static string? FindDifference(Func<long, RunTrace> play, Func<long, RunTrace> playAgain, long firstTick = 0)
    {
        var (one, other) = (play(-1).hashes, playAgain(-1).hashes);
        if (one.Count != other.Count) return $"{one.Count} ticks instead of {other.Count}";
        for (var tick = (int)firstTick; tick < one.Count; tick++)
            if (one[tick] != other[tick]) return $"Tick {tick}: {play(tick).keptState.FindDifference(playAgain(tick).keptState)}";
        return null;
    }
}
