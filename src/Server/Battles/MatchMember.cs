using VL2.Managers.Multiplayer;

namespace Server.Battles;

/// <summary>A participant in a match: a person, or the client that controls all its computer players.</summary>
internal sealed class MatchMember
{
    /// <summary>The id of the player; 0 for the client of the computer players.</summary>
    public long person { get; init; }

    /// <summary>The players whom the member controls, as indexes in the match's list of players.</summary>
    public required byte[] players { get; init; }

    /// <summary>Null while disconnected.</summary>
    public IClient? client { get; set; }

    /// <summary>The last known tick of the member's client; null if none is known.</summary>
    public long? tick { get; set; }

    /// <summary>The match's tick when the member's current client asked to reconnect; null if it hasn't asked.</summary>
    public long? returnTick { get; set; }

    /// <summary>Whether the member has won, lost or left, so that the match no longer waits for them.</summary>
    public bool isFinished { get; set; }

    public bool isPerson => person != 0;

    public void Send(Message message) => client?.Send(message);

    /// <summary>Forgets the member's client and its ticks.</summary>
    public void LoseConnection() => (client, tick, returnTick) = (null, null, null);
}
