using Server.Battles;
using VL2.Managers.Multiplayer;

namespace Server.Tests.Battles.Played;

/// <summary>The line of one client through a bad network, and its end at the server.</summary>
internal sealed class BadLine : IClient
{
    private readonly LocalClient client;
    private readonly Way toServer, toClient;

    /// <param name="longestWay">In milliseconds.</param>
    public BadLine(PlayedMatch match, Member member, LocalClient client, int longestWay)
    {
        this.client = client;
        toClient = new(match, longestWay, client.Send);
        toServer = new(match, longestWay, message =>
        {
            if (member.client == this) match.rules.Hear(member, message);
        });
        client.onMessage = toServer.Send;
        client.onLost = () => toServer.Send(() =>
        {
            if (member.client == this && !isSilent) member.LoseLine();
        });
    }

    /// <summary>Nothing comes through, and nobody has been told.</summary>
    public bool isSilent { get; private set; }

    /// <summary>What the server tells the client.</summary>
    public void Send(Message message) => toClient.Send(message);

    public void Close() => toClient.Send(client.Close);

    /// <summary>Nothing comes through until then, and then all at once.</summary>
    public void Stall(long time)
    {
        toServer.Stall(time);
        toClient.Stall(time);
    }

    /// <summary>All that is underway is lost, and both ends notice it.</summary>
    public void Cut()
    {
        toServer.isCut = toClient.isCut = true;
        client.Close();
    }

    /// <summary>All is lost from now on, and nobody is told.</summary>
    public void FallSilent() => isSilent = toServer.isCut = toClient.isCut = true;
}
