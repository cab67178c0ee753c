using Server.Battles.Meeting;

namespace Server.Battles.Custom;

/// <summary>Leads the people of a room into their match, and back.</summary>
/// <param name="end">Hears when a match is over for everybody.</param>
internal sealed class RoomMatches(MatchServer server, Lazy<RoomComposer> composer, Action<CustomRoom, long> end)
{
    /// <summary>
    /// All seats are taken, and everybody agrees; also a host who only watches. Then nobody of them plays the last match any more, whatever the
    /// server still has to do for it.
    /// </summary>
    public static bool CanBegin(CustomRoom room) => room.seats.people.Any()
        && Array.TrueForAll(room.seats.all, seat => seat.user.id != 0 && seat.custom!.isReady)
        && room.seats.watchers.TrueForAll(watcher => watcher.id != room.host || watcher.isReady);

    public void Begin(CustomRoom room)
    {
        foreach (var seat in room.seats.people)
            // Their cards can have changed.
            if (seat.user.messageChannelIdx == 0) seat.user = server.game.Describe(seat.user.id, seat.user.hero.clientId) ?? seat.user;
        var match = composer.Value.Compose(room);
        (room.matchId, room.lastBegin) = (match.roomId, server.now);
        room.seats.ResetReady();
        room.Tell();
        var players = Array.FindAll(room.people, mate => room.seats.Find(mate.person) != null);
        foreach (var player in players) player.session.Come(player.client!);
        server.OpenRoom(match, [.. players.Select(player => player.session)]).ContinueWith(_ => end(room, match.roomId), TaskScheduler.Default)
            .LogFaults($"Room {room.id} doesn't know that its match is over");
        foreach (var mate in room.people) server.spectators.ShowMatch(room, mate);
    }
}
