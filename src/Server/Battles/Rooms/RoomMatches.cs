using Server.Battles.Matchmaking;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Battles.Rooms;

/// <summary>Starts the matches of rooms.</summary>
/// <param name="end">Called with the room, the match's id and the winners when a match has ended.</param>
internal sealed class RoomMatches(MatchServer server, Lazy<RoomMatchComposer> composer, Action<CustomRoom, long, long[]> end)
{
    /// <summary>How long the start of a match waits for the players' latest cards.</summary>
    private static readonly TimeSpan timeout = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Whether all seats are taken, at least one of them by a person, and all players are ready. A host who only watches must be ready, too.
    /// </summary>
    public static bool CanBegin(CustomRoom room) => room.seats.people.Any()
        && Array.TrueForAll(room.seats.all, seat => seat.user.id != 0 && seat.custom!.isReady)
        && room.seats.watchers.TrueForAll(watcher => watcher.id != room.host || watcher.isReady);

    /// <summary>The signed-in players who have a seat, with their latest cards. Empty if the database is slow or unavailable.</summary>
    public async Task<UserInfo[]> ReadPlayers(CustomRoom room)
    {
        var players = room.seats.people.Select(seat => seat.user).Where(user => user.messageChannelIdx == 0);
        var reading = Task.WhenAll(players.Select(user => server.gameServer.DescribeFighter(user.id, user.hero.clientId).AsTask()));
        try
        {
            return [.. (await reading.WaitAsync(timeout)).OfType<UserInfo>()];
        }
        catch (Exception error) when (error is TimeoutException || Background.IsTransient(error))
        {
            return [];
        }
    }

    /// <param name="latest">The players whose latest cards were just read. For all others, the room's own data is used.</param>
    public void Begin(CustomRoom room, UserInfo[] latest)
    {
        foreach (var seat in room.seats.people)
            seat.user = Array.Find(latest, user => user.id == seat.user.id && user.hero.clientId == seat.user.hero.clientId) ?? seat.user;
        var match = composer.Value.Compose(room);
        (room.matchId, room.lastBegin, room.winners) = (match.roomId, server.now, []);
        room.seats.ResetReady();
        room.seats.Follow(_ => true); // marks the players as fighting first, because otherwise their clients would offer to watch the match
        room.SendState();
        var players = Array.FindAll(room.people, member => room.seats.Find(member.person) != null);
        foreach (var player in players) player.session.EnterRoomMatch(player.client!);
        server.OpenMatch(match, [.. players.Select(player => player.session)])
            .ContinueWith(ended => end(room, match.roomId, ended.Result), TaskScheduler.Default)
            .LogErrors($"Room {room.id} wasn't told that its match is over");
        foreach (var member in room.people) server.spectatorAccess.ShowMatch(room, member);
    }
}
