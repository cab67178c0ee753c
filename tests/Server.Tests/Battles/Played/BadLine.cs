using Server.Battles;
using VL2.Managers.Multiplayer;

namespace Server.Tests.Battles.Played;

/// <summary>The line of one client through a bad network, and its end at the server.</summary>
internal sealed class BadLine : IClient
{
    private readonly LocalClient client;
    private readonly Way toServer, toClient;

    /// <param name="longestWay">How many milliseconds a message is underway at most.</param>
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

    /// <summary>Whether nothing comes through, though nobody has been told.</summary>
    public bool isSilent { get; private set; }

    /// <summary>What the server tells the client.</summary>
    public void Send(Message message) => toClient.Send(message);

    public void Close() => toClient.Send(client.Close);

    /// <summary>Lets nothing through until then, and then all at once.</summary>
    public void Stall(long time)
    {
        toServer.Stall(time);
        toClient.Stall(time);
    }

    /// <summary>Cuts the line: all that is underway is lost, and both ends notice it.</summary>
    public void Cut()
    {
        toServer.isCut = toClient.isCut = true;
        client.Close();
    }

    /// <summary>Loses all from now on without telling anybody.</summary>
    public void FallSilent() => isSilent = toServer.isCut = toClient.isCut = true;
}
