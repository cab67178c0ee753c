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

    /// <summary>How much of the match they have loaded, from 0 to 1.</summary>
    public float progress { get; set; }
    public bool isLoaded { get; set; }

    public bool isPerson => person != 0;
}
