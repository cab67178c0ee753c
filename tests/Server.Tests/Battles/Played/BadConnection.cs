using Server.Battles;
using VL2.Managers.Multiplayer;

namespace Server.Tests.Battles.Played;

/// <summary>A client's connection through a bad network, including the server's end.</summary>
internal sealed class BadConnection : IClient
{
    private readonly AcceptedLocalClient client;
    private readonly UnreliableChannel toServer, toClient;

    /// <param name="longestWay">The longest time in milliseconds that a message takes.</param>
    public BadConnection(PlayedMatch match, MatchMember member, AcceptedLocalClient client, int longestWay)
    {
        this.client = client;
        toClient = new(match, longestWay, client.Send);
        toServer = new(match, longestWay, message =>
        {
            if (member.client == this) match.rules.Handle(member, message);
        });
        client.onMessage = toServer.Send;
        client.onLost = () => toServer.Send(() =>
        {
            if (member.client == this && !isSilent) member.LoseConnection();
        });
    }

    /// <summary>Whether messages get lost without either side noticing.</summary>
    public bool isSilent { get; private set; }

    /// <summary>Sends a message from the server to the client.</summary>
    public void Send(Message message) => toClient.Send(message);

    public void Close() => toClient.Send(client.Close);

    /// <summary>Holds back all messages until the given time, and then delivers them at once.</summary>
    public void Stall(long time)
    {
        toServer.Stall(time);
        toClient.Stall(time);
    }

    /// <summary>Breaks the connection: all messages in transit are lost, and both ends notice it.</summary>
    public void Cut()
    {
        toServer.isCut = toClient.isCut = true;
        client.Close();
    }

    /// <summary>Loses all messages from now on without notifying either end.</summary>
    public void FallSilent() => isSilent = toServer.isCut = toClient.isCut = true;
}
