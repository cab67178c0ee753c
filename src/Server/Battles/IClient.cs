using VL2.Managers.Multiplayer;

namespace Server.Battles;

/// <summary>The other end of a line: a client somewhere in the network, or one within this process.</summary>
internal interface IClient
{
    /// <summary>Never waits. What can't be delivered is lost, as all is when the line breaks.</summary>
    void Send(Message message);

    void Close();
}
