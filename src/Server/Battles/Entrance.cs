using VL2.Managers.Multiplayer;

namespace Server.Battles;

/// <summary>
/// The way of one client into the match server. Until it has shown a ticket it only hears what time it is. All that it says comes one after
/// the other.
/// </summary>
internal sealed class Entrance(MatchServer server, IClient client)
{
    /// <summary>How often a client without a ticket may ask for the time.</summary>
    private readonly Allowance questions = new(() => server.now, perSecond: 1, atOnce: 100);
    private Session? session;

    public bool isOpen => session != null;

    /// <summary>Whether there is time for another word. The words on all lines of one person count together.</summary>
    public bool MaySpeak() => session?.MaySpeak() ?? questions.Take();

    /// <summary>Whether a message only concerns the time or a match that goes on. For all else people may have to be read first.</summary>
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
