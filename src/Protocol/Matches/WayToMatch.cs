namespace VL2.ServerApi;

/// <summary>Request for a match server for a battle.</summary>
public sealed class ChooseGameServerTO : ModelTO
{
    public int matcher;
    public int mapId;
    public int mode;
    public int winMode;
    public int conditions;
    public string? group;
    public int playersCount;
    public int heroClientId;

    /// <summary>The hash of the client's rules and records. Only clients with the same hash can play together.</summary>
    public string? exact;
}

public class ChooseGameServerResponseTO : ModelTO
{
    public bool isLike;
    public string? host;
    public int port;

    /// <summary>Identifies the client to the match server. It is valid for nothing else.</summary>
    public string? ticket;

    /// <summary>
    /// The SHA-256 hash of the certificate with which the match server encrypts the connection, in hexadecimal. Null if it encrypts nothing.
    /// </summary>
    public string? certificate;
}

/// <summary>Accepts an invitation to a room.</summary>
public sealed class CustomGameCheckTO : ModelTO
{
    public long roomId;
    public string? customInvitedUserId;
}

/// <summary>Tells in <see cref="ChooseGameServerResponseTO.isLike"/> whether the invitation was still valid.</summary>
public sealed class GameCheckResponseTO : ChooseGameServerResponseTO;
