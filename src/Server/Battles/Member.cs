using VL2.Managers.Multiplayer;

namespace Server.Battles;

/// <summary>Somebody who plays in a match: a person, or the client that leads all computer players of it.</summary>
internal sealed class Member
{
    /// <summary>0 for the client of the computer players.</summary>
    public long person { get; init; }

    /// <summary>Whom the member leads, by their places on the map.</summary>
    public required byte[] players { get; init; }

    /// <summary>Null while they are away.</summary>
    public IClient? client { get; set; }

    /// <summary>The tick that their client has come to, by its last word; null while it has said nothing.</summary>
    public long? tick { get; set; }

    /// <summary>The tick at which they have last asked to come back; null while they are away.</summary>
    public long? returnTick { get; set; }

    /// <summary>The member has won, lost or gone. Nobody needs to know any more where they are.</summary>
    public bool isOver { get; set; }

    public bool isPerson => person != 0;

    public void Send(Message message) => client?.Send(message);

    /// <summary>The member's line is lost, and nobody knows any more where they are.</summary>
    public void LoseLine() => (client, tick, returnTick) = (null, null, null);
}
