using KX.Engine;
using Server.People;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.Battles;

/// <summary>Gives everybody what a match has brought them, and records it once nobody fights any more.</summary>
internal sealed class Settlement(GameServer server, Matching.Result match)
{
    private readonly SemaphoreSlim access = new(1);
    private readonly HistoryItem record = MatchHeader.Create(match);
    private readonly Dictionary<long, BattleDropTO> drops = [];
    private readonly int people = match.connectedPlayers.Count(player => !player.isBot);

    /// <summary>
    /// The match is over for this person; others may still fight. Everybody gets what is theirs once, whoever asks first and however often.
    /// </summary>
    /// <returns>What the person's client is told.</returns>
    public Task<Message[]> Settle(long person, Standing standing) => Task.Run(async () =>
    {
        await access.WaitAsync();
        try
        {
            if (!drops.ContainsKey(person)) await Settle(standing);
            return (Message[])
            [
                new(MessageName.onBattleDrop, JSON.Serialize(drops.GetValueOrDefault(person, new()))),
                new(MessageName.onBattleResults, JSON.Serialize(record)),
            ];
        }
        finally
        {
            access.Release();
        }
    });

    private async Task Settle(Standing standing)
    {
        record.exact ??= RulesMark.Current;
        MatchHeader.Write(record, standing, server.clock.Now());
        foreach (var (seat, player) in record.players!.Index())
        {
            var id = player.userInfo!.userId;
            if (id > 0 && (standing.isOver || standing.sides[seat].isOut) && !drops.ContainsKey(id)) drops.Add(id, match.isAmongFriends ? new() : await Settle(id));
        }
        if (drops.Count < people) return;
        var game = GameHistoryTO.Of(match with { specialParameters = standing.startParameters }, standing.tick, standing.commands);
        await server.history.Add(record, game, server.economy.ratings.FindBeaten(record));
    }

    private async Task<BattleDropTO> Settle(long person)
    {
        try
        {
            return await server.Settle(person, record);
        }
        catch (Exception error)
        {
            // the others have earned theirs all the same
            Log.Error($"Match {match.roomId} can't be settled with {person}", error);
            return new();
        }
    }
}
