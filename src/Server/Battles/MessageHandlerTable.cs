using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles;

/// <summary>Handles a group of related messages, whether or not their sender is in a match.</summary>
internal interface IMessageHandler
{
    /// <summary>Adds the messages of this group with their handlers.</summary>
    void Listen(MessageHandlerTable table);
}

/// <summary>The handlers of messages, by message name. Messages without a handler here are handled by <see cref="Session"/>.</summary>
internal sealed class MessageHandlerTable
{
    private readonly Dictionary<string, Action<Sender, string>> all = [];

    public void Add(IMessageHandler subject) => subject.Listen(this);

    /// <param name="name">One of <see cref="MessageName"/>.</param>
    public void Add(string name, Action<Sender, string> handler) => all.Add(name, handler);

    /// <summary>Adds a handler for messages that contain a record. Messages without a record are ignored.</summary>
    public void Add<T>(string name, Action<Sender, T> handler) where T : class => Add(name, (sender, text) =>
    {
        if (JSON.Deserialize<T>(text) is { } record) handler(sender, record);
    });

    /// <returns>False if the message has no handler.</returns>
    public bool TryHandle(Session session, IClient client, Message message)
    {
        if (!all.TryGetValue(message.func, out var handler)) return false;
        if (message.idx is >= 0 and < LocalGuestId.MaxPeople) handler(new(session, client, message.idx), message.msg);
        return true;
    }
}

/// <summary>The sender of a message.</summary>
/// <param name="client">The client that has sent the message. A player can have several open.</param>
/// <param name="channel">Which of the people at that machine has sent it; 0 for the one who is signed in.</param>
internal readonly record struct Sender(Session session, IClient client, int channel)
{
    public long person => session.person;

    /// <summary>The id of the sender, which is different for each person at the machine.</summary>
    public long id => LocalGuestId.Of(person, channel);
}
