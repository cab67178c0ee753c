using VL2.Database;
using VL2.Managers.Multiplayer;

namespace Server.Battles;

/// <summary>Brings people together for matches, and leads these.</summary>
/// <param name="time">The system's, if no other is given.</param>
public sealed class MatchServer(GameServer server, TimeProvider? time = null)
{
    private readonly Lazy<MatchRecords> loaded = new(MatchRecords.Load);

    /// <summary>For what a match brings.</summary>
    internal readonly GameServer server = server;

    /// <summary>All matches that go on.</summary>
    internal readonly Rooms rooms = new(time ?? TimeProvider.System);

    /// <summary>Read when the first match begins, or before.</summary>
    internal MatchRecords records => loaded.Value;

    /// <summary>The clock that all clients follow, in milliseconds. Nobody sets it.</summary>
    internal long now => rooms.now;

    /// <summary>With it the person can come to the match server. It tells who they are there, and opens nothing else.</summary>
    public string OpenTicket(long person) => throw new NotImplementedException();

    /// <summary>A client has said who it is. An older one of the same person is sent away.</summary>
    /// <returns>Null if the ticket isn't valid.</returns>
    internal Session? Enter(string ticket, IClient client) => throw new NotImplementedException();
}
