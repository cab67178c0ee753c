using VL2.Gameplay;
using VL2.Gameplay.Modules;

namespace Server.Tests.Battles.Played;

/// <summary>Records the state of a match after every tenth tick. After a rollback the new states replace the old ones.</summary>
internal sealed class StateRecorder(Battle battle) : ModuleBase(battle)
{
    private const int Period = 10;

    private readonly List<ulong> hashes = [];

    public override void AdvanceTick(float deltaTime)
    {
        if (battle.tick % Period != 0) return;
        var place = (int)(battle.tick / Period);
        if (place < hashes.Count) hashes.RemoveRange(place, hashes.Count - place);
        hashes.Add(battle.currentState.GetFullHash());
    }

    /// <returns>The first tick after which two clients have different states, or null.</returns>
    public long? FindDifference(StateRecorder other, long lastTick)
    {
        for (var i = 0; i <= lastTick / Period; i++)
            if (i >= hashes.Count || i >= other.hashes.Count || hashes[i] != other.hashes[i]) return i * Period;
        return null;
    }
}
