using VL2.Managers.Multiplayer;

namespace Server.Battles;

/// <summary>
/// The connection of one client to the match server. Until the client has sent a valid ticket, it can only ask for the time. Its messages are handled
/// one after the other.
/// </summary>
internal sealed class ClientHandler(MatchServer server, IClient client)
{
    /// <summary>Limits the messages of a client that has sent no valid ticket yet.</summary>
    private readonly RateLimit questions = new(() => server.now, perSecond: 1, atOnce: 100);
    private Session? session;

    public bool isOpen => session != null;

    /// <summary>Counts a message. Returns false if there were too many.</summary>
    public bool TryCountMessage() => session?.TryCountMessage() ?? questions.Take();

    /// <summary>Whether a message only concerns the time or a running match. For all other messages, documents may have to be read first.</summary>
    public static bool IsQuick(Message message) => message.func is MessageName.Ping or MessageName.NotifyGame or MessageName.StateData
        or MessageName.SetProgress or MessageName.SetClock or MessageName.SkillReverted or MessageName.BattleResults;

    public void Receive(Message message)
    {
        if (session != null) session.Receive(client, message);
        else if (message.func == MessageName.Ping) server.Answer(client, message);
        else if (message.func == MessageName.Connect && (session = server.Enter(message.msg, client)) == null)
        {
            client.Send(new(MessageName.Disconnected));
            client.Close();
        }
    }

    public void OnLost() => session?.OnLost(client);
}
