namespace VL2.Managers.Multiplayer;

/// <summary>
/// A client as the match server sees it, at the other end of an <see cref="IMatchLine"/>: somewhere in the network, or within this process.
/// </summary>
public interface IClient
{
    /// <summary>Never waits. What can't be delivered is lost, as all is when the line breaks.</summary>
    void Send(Message message);

    void Close();
}
