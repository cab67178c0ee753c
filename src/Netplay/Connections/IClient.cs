namespace VL2.Managers.Multiplayer;

/// <summary>
/// The match server's end of a connection to a client, which is in the network or in the same process. The client's end is an
/// <see cref="IMatchConnection"/>.
/// </summary>
public interface IClient
{
    /// <summary>Never blocks. Messages that haven't been delivered when the connection breaks are lost.</summary>
    void Send(Message message);

    void Close();
}
