using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Custom;

/// <summary>Somebody who is in a room, to play or to watch.</summary>
internal sealed class Roommate(Session session, IClient client, Matching.UserInfo user)
{
    /// <summary>As they were when they came.</summary>
    public readonly Matching.UserInfo user = user;

    public readonly Session session = session;

    /// <summary>The game with which they are there. Null while its line is lost.</summary>
    public IClient? client { get; private set; } = client;

    /// <summary>When the line was lost, by the server's clock.</summary>
    public long? lostSince { get; private set; }

    public long person => session.person;

    public void LoseLine(long now) => (client, lostSince) = (null, now);

    /// <summary>With a new line, or another copy of the game.</summary>
    public void Return(IClient with)
    {
        if (client != with) Dismiss(new() { code = ErrorCode.CUSTOM_KICKED, key = nameof(ErrorKey.RoomElsewhere) });
        (client, lostSince) = (with, null);
    }

    /// <summary>Their game hears that they aren't in the room any more.</summary>
    public void Dismiss(Error reason) => client?.Send(new(MessageName.onCustomLeave, JSON.Serialize(reason)));
}
