using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles;

/// <summary>What a match brings to those who have played it.</summary>
internal static class Settlement
{
    /// <summary>Gives a person what is theirs. For them the match is over; others may still fight.</summary>
    /// <returns>What their client is told.</returns>
    public static Task<Message[]> Settle(Room room, Member member, Standing standing) => Task.FromResult<Message[]>(
    [
        new(MessageName.onBattleDrop, JSON.Serialize(new BattleDropTO())),
        new(MessageName.onBattleResults, JSON.Serialize(new HistoryListTO.HistoryItem { matchId = room.match.roomId, mapId = room.match.mapId })),
    ]);
}
