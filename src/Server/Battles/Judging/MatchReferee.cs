using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;

namespace Server.Battles.Judging;

/// <summary>Replays a match from its commands, so that the server doesn't have to trust the results of clients.</summary>
/// <param name="workQueue">The queue in which the match is replayed; null for a new one.</param>
/// <param name="budget">The computing time that the match may use; null on maps that are known to be safe.</param>
internal sealed class MatchReferee(MatchRecords records, Matching.Result match, WorkQueue? workQueue = null, CpuTimeBudget? budget = null)
{
    private readonly WorkQueue workQueue = workQueue ?? new(maxParallel: 1);
    private readonly long[] times = new long[match.connectedPlayers.Length];
    private Battle? battle;

    /// <summary>The final state; null until the match is over.</summary>
    private ReplaySnapshot? end;
    private Task<ReplaySnapshot>? last;

    /// <summary>Plays on to the start of this tick, or to the end of the match if that comes first. Earlier requests are finished first.</summary>
    /// <param name="commands">All commands before that tick, in any order, except those that were passed earlier.</param>
    public Task<ReplaySnapshot> PlayUntil(long tick, IReadOnlyCollection<NetworkPackage> commands)
    {
        var before = last;
        return last = workQueue.Do(async () =>
        {
            if (before != null) await before;
            return Play(tick, commands);
        });
    }

    private ReplaySnapshot Play(long tick, IReadOnlyCollection<NetworkPackage> commands)
    {
        if (end != null) return end;
        budget?.Begin();
        battle ??= Load();
        battle.network.LoadHistoryPackages(ReplayData.MaxTicks, commands); // the maximum length, so that few states are stored: none are needed
        while (battle.tick < tick && battle.gameMod.values.isActive)
        {
            battle.AdvanceTick();
            foreach (var player in battle.players.players)
                if (!player.values.dead) times[player.index] = battle.tick;
        }
        var snapshot = new ReplaySnapshot(battle, times);
        if (snapshot.isOver) (end, battle) = (snapshot, null);
        return snapshot;
    }

    private Battle Load()
    {
        var host = new BattleServices();
        if (budget != null) host.watchdog = budget;
        var battle = new Battle(records.Create(match, match.CreateParameters()) with { mode = Battle.Mode.Replay }, host);
        battle.Load();
        battle.Start();
        return battle;
    }
}
