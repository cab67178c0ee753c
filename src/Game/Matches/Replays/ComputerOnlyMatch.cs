using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Scripts;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using Network = VL2.Gameplay.Modules.Network;

namespace VL2.Matches.Replays;

/// <summary>
/// Simulates a match between computer players, so that it can be watched as a replay. In the recording, the first of them counts as the player at
/// this machine.
/// </summary>
public static class ComputerOnlyMatch
{
    /// <param name="seconds">The greatest length of the match.</param>
    /// <param name="seed">The random seed of the match; any number but 0.</param>
    public static ReplayData Record(MapHeader map, int seconds, int seed)
    {
        var parameters = new Matching.Parameters { emulator = true, mapId = map.mapId, aiComplexity = AIComplexity.Hard };
        var match = MatchRecords.AssignSeats(map, seed, parameters);
        var clock = new ManualClock();
        var battle = new Battle(MatchFactory.Create(map, match, parameters), new()
        {
            clock = clock,
            createModule = (slot, battle) => slot == ModuleSlot.AI ? new Gameplay.Modules.AI.Module(battle) : null,
        });
        battle.Load();
        battle.Start();
        while (!battle.isOver && battle.time.GetBattleTime() < seconds)
        {
            clock.now += Network.Module.ONE_TICK_TIME_MS;
            battle.clock.UpdateTick();
        }
        (match.connectedPlayers[0].isBot, match.connectedPlayers[0].user.id) = (false, LocalPlayerIds.UserId);
        return ReplayData.Of(battle);
    }
}
