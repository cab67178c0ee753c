using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>A connection to the match server. Messages arrive in order. Not thread-safe.</summary>
public interface IMatchConnection
{
    /// <summary>Why a connection failed: the machine was reached, but no server listens on the port.</summary>
    const string NobodyListens = "no server listens on this port";

    /// <summary>
    /// Why a connection failed: it was opened, but closed again before the server had said anything. Some web servers and tunnels in front of a
    /// server do so while it is away.
    /// </summary>
    const string NoWelcome = "the server has closed it without a word";

    /// <summary>Why a connection failed: the server has another certificate, because it was restarted.</summary>
    const string OtherCertificate = "the server has another certificate";

    /// <summary>Why a connection failed: client and server couldn't agree on how to encrypt it.</summary>
    const string NotEncrypted = "the connection can't be encrypted";

    /// <summary>Why a connection was given up: it seemed to be open, but the server hasn't responded for several seconds.</summary>
    const string Silence = "the server doesn't respond";

    /// <summary>Whether the connection is open.</summary>
    bool IsValid();

    /// <summary>
    /// Opens a new connection, and sends <see cref="MessageName.Connect"/>. If that fails, or the connection is lost later, <see
    /// cref="MessageName.onDisconnect"/> is the last message to be received.
    /// </summary>
    void Connect(MatchAddress address);

    /// <summary>Sends a message. Messages that haven't been delivered when the connection breaks are lost.</summary>
    void SendData(Message message);

    /// <summary>Takes the next received message.</summary>
    /// <param name="time">When it arrived, by this machine's clock in milliseconds.</param>
    bool TryReceive(out Message message, out long time);

    /// <summary>
    /// Closes the connection without <see cref="MessageName.onDisconnect"/>. Received messages that haven't been taken are dropped.
    /// </summary>
    void Close();
}

/// <summary>The address of a match server.</summary>
/// <param name="ticket">Identifies the client to the match server. It is valid for nothing else.</param>
/// <param name="certificate"><inheritdoc cref="ChooseGameServerResponseTO.certificate" path="/summary"/></param>
public sealed record MatchAddress(string host, int port, string ticket, string? certificate = null)
{
    private const int TicketLength = 32;

    /// <summary>
    /// Returns the address from a server's response; null if the host or a valid ticket is missing. The ticket is checked, because otherwise a server
    /// could make the client send any text to another host.
    /// </summary>
    /// <param name="usualHost">The host to use if the response names none.</param>
    public static MatchAddress? Of(ChooseGameServerResponseTO? answer, string? usualHost = null)
        => (answer?.host ?? usualHost) is { } host && answer?.ticket is { } ticket && IsTicket(ticket)
            ? new(host, answer.port, ticket, answer.certificate) : null;

    /// <summary>Whether this is the address of the same server. A restarted server has another certificate.</summary>
    public bool IsSameServer(MatchAddress? other) => IsSamePort(other) && certificate == other?.certificate;

    /// <summary>Whether this is the address of the same server, even if it was restarted.</summary>
    public bool IsSamePort(MatchAddress? other) => (host, port) == (other?.host, other?.port);

    private static bool IsTicket(string text) => text.Length == TicketLength && text.All(char.IsAsciiHexDigitLower);
}
