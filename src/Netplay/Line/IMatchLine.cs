using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>A line to the match server, on which all messages arrive in their order. Its owner is its only user, on one thread.</summary>
public interface IMatchLine
{
    /// <summary>Why a line was lost: the machine is there, and no server on it.</summary>
    const string NobodyListens = "nobody listens there";

    /// <summary>Why a line was given up: it seemed to be there, but no answer has come for long.</summary>
    const string Silence = "the server is silent";

    /// <summary>Whether there is a line at this moment.</summary>
    bool IsValid();

    /// <summary>
    /// Begins a new line, and says <see cref="MessageName.Connect"/> on it. When that fails, or the line is lost later,
    /// <see cref="MessageName.onDisconnect"/> is the last message that comes.
    /// </summary>
    void Connect(MatchAddress address);

    /// <summary>What can't be sent is lost, as all is when the line breaks.</summary>
    void SendData(Message message);

    /// <summary>The next message that has come.</summary>
    /// <param name="time">When it came, by this machine's clock in milliseconds.</param>
    bool TryReceive(out Message message, out long time);

    /// <summary>Ends the line without a word. What has come before is not heard any more.</summary>
    void Close();
}

/// <summary>Where the line leads, and matches are played.</summary>
/// <param name="ticket">Tells the match server who comes. It opens nothing else.</param>
public sealed record MatchAddress(string host, int port, string ticket)
{
    private const int TicketLength = 32;

    /// <summary>Null if the game server has named no place, or no sound ticket: that is said to whoever listens there.</summary>
    /// <param name="usualHost">The host of a server that names none.</param>
    public static MatchAddress? Of(ChooseGameServerResponseTO? answer, string? usualHost = null)
        => (answer?.host ?? usualHost) is { } host && answer?.ticket is { } ticket && IsTicket(ticket) ? new(host, answer.port, ticket) : null;

    public bool IsSameServer(MatchAddress? other) => (host, port) == (other?.host, other?.port);

    private static bool IsTicket(string text) => text.Length == TicketLength && text.All(char.IsAsciiHexDigitLower);
}
