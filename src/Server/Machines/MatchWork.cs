using Server.People;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.Machines;

/// <summary>What matches change for people: here, or at the server that may do so.</summary>
internal sealed class MatchWork
{
    private readonly GameServer server;

    public MatchWork(GameServer server)
    {
        this.server = server;
        server.neighbours.Answer<BegunBattle, bool>(async battle =>
        {
            await Pay(battle.person, JSON.Deserialize<Matching.HeroChoice>(battle.hero)!, battle.conditions, battle.isShared);
            return true;
        });
        server.neighbours.Answer<EndedMatch, SettledMatch>(async ended =>
        {
            var match = JSON.Deserialize<HistoryItem>(ended.match)!;
            var drop = await Settle(ended.person, match);
            return new(JSON.Serialize(drop), JSON.Serialize(match.players![FindSeat(match, ended.person)]));
        });
    }

    /// <summary>Battles of events can cost something, and borrowed levels are there for one.</summary>
    /// <param name="conditions">The number of the event; 0 for any other battle.</param>
    /// <param name="isShared">Others fight there, too, so nobody has borrowed anything.</param>
    public Task<bool> Pay(long person, Matching.HeroChoice hero, int conditions, bool isShared) => server.handover.Do(async () =>
    {
        if (!isShared) await server.ReturnLevels(person, hero);
        if (conditions != 0) await server.PayBattle(person, conditions, hero.boosters);
        return true;
    }, newer => server.neighbours.Ask<BegunBattle, bool>(new(person, JSON.Serialize(hero), conditions, isShared), newer.number));

    /// <inheritdoc cref="Settling.Settle(GameServer, long, HistoryItem)"/>
    public Task<BattleDropTO> Settle(long person, HistoryItem match) => server.handover.Do(() => server.Settle(person, match), async newer =>
    {
        var settled = await server.neighbours.Ask<EndedMatch, SettledMatch>(new(person, JSON.Serialize(match)), newer.number);
        match.players![FindSeat(match, person)] = JSON.Deserialize<HistoryItem.Player>(settled.player)!;
        return JSON.Deserialize<BattleDropTO>(settled.drop) ?? new();
    });

    private static int FindSeat(HistoryItem match, long person) => Array.FindIndex(match.players!, player => player.userInfo!.userId == person);

    // records of the game stand there as they travel between all programs
    private sealed record BegunBattle(long person, string hero, int conditions, bool isShared);

    private sealed record EndedMatch(long person, string match);

    /// <param name="player">What it has changed in the person's entry.</param>
    private sealed record SettledMatch(string drop, string player);
}
