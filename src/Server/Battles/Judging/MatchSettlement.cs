using KX.Engine;
using Server.People;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.Battles.Judging;

/// <summary>Gives the players their rewards for a match, and saves the match in their history once it is over for everybody.</summary>
internal sealed class MatchSettlement(GameServer server, Matching.Result match)
{
    private readonly SemaphoreSlim mutex = new(1);
    private readonly HistoryItem record = MatchHistoryWriter.Create(match, server.economy.FindEvent(match.conditions)?.tournament != null);

    /// <summary>The map if a player has made it, otherwise null. This reference keeps it in memory until it is saved with the match.</summary>
    private readonly MapHeader? map = match.pack == null ? null : server.records.FindMap(match.mapId, match.pack);
    private readonly Dictionary<long, BattleDropTO> drops = [];
    private readonly int peopleCount = match.connectedPlayers.Count(player => !player.isBot);

    /// <summary>Players whose rewards couldn't be saved yet.</summary>
    private readonly HashSet<long> unsaved = [];

    /// <summary>The latest known state of the match. A call with an older state doesn't replace it.</summary>
    private ReplaySnapshot? latest;

    /// <summary>The winners, as far as the match has been judged.</summary>
    public long[] winners => [.. record.players!.Where(player => player.win).Select(player => player.userInfo!.userId)];

    /// <summary>Called when the match begins. Its rewards count for the day on which it begins.</summary>
    public void Begin() => record.startBattleTime = server.clock.GetUnixTime();

    /// <summary>Rewards all players for whom the match is over, unless they already have their rewards.</summary>
    /// <returns>The messages for the player's client, once the rewards are saved.</returns>
    public Task<Message[]> Settle(long person, ReplaySnapshot snapshot) => Task.Run(async () =>
    {
        Message[] answer = [];
        await Background.RetryUntilSaved(async () => answer = await TrySettle(person, snapshot));
        return answer;
    });

    /// <exception cref="IOException">The rewards can't be saved now.</exception>
    private async Task<Message[]> TrySettle(long person, ReplaySnapshot snapshot)
    {
        await mutex.WaitAsync();
        try
        {
            latest = latest?.tick > snapshot.tick ? latest : snapshot;
            if (!drops.ContainsKey(person)) await SettleAllWhoAreDone(latest);
            if (unsaved.Contains(person)) throw new IOException($"The rewards of player {person} for match {match.roomId} can't be saved yet");
            return
            [
                new(MessageName.onBattleDrop, JSON.Serialize(drops.GetValueOrDefault(person, new()))),
                new(MessageName.onBattleResults, JSON.Serialize(record)),
            ];
        }
        finally
        {
            mutex.Release();
        }
    }

    private async Task SettleAllWhoAreDone(ReplaySnapshot snapshot)
    {
        record.exact ??= server.rulebook.mark;
        MatchHistoryWriter.Write(record, snapshot, server.clock.GetUnixTime());
        foreach (var (seat, player) in record.players!.Index())
        {
            var id = player.userInfo!.userId;
            if (id <= 0 || drops.ContainsKey(id) || !snapshot.isOver && !snapshot.sides[seat].isDefeated) continue;
            if (match.isAmongFriends) drops.Add(id, new());
            else if (await TryReward(id) is { } drop) drops.Add(id, drop);
        }
        if (drops.Count < peopleCount) return;
        var game = GameHistoryTO.Of(match with { specialParameters = snapshot.startParameters }, snapshot.tick, snapshot.commands);
        if (map?.pack is { } pack) game.pack = Convert.ToBase64String(pack.ToBytes());
        await server.history.Add(record, game, server.economy.ratings.FindBeaten(record));
    }

    /// <returns>Null if the rewards can't be saved now.</returns>
    private async Task<BattleDropTO?> TryReward(long person)
    {
        try
        {
            var drop = await server.playerDocumentUpdates.Settle(person, record);
            if (unsaved.Remove(person)) server.matches.Send(person, new(MessageName.UpdateProfile)); // the client may no longer wait for the rewards
            return drop;
        }
        catch (Exception error) when (Background.IsTransient(error))
        {
            if (unsaved.Add(person)) Log.Error($"The rewards of player {person} for match {match.roomId} can't be saved yet", error);
            return null;
        }
        catch (Exception error)
        {
            // the others still get their rewards
            Log.Error($"Player {person} gets no rewards for match {match.roomId}", error);
            unsaved.Remove(person);
            return new();
        }
    }
}
