namespace VL2.Managers.Multiplayer;

/// <summary>
/// A client as the match server sees it, at the other end of an <see cref="IMatchLine"/>: somewhere in the network, or within this process.
/// </summary>
public interface IClient
{
    /// <summary>Never blocks. Messages that haven't been delivered when the connection breaks are lost.</summary>
    void Send(Message message);

    void Close();
}
