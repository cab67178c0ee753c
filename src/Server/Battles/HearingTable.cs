using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles;

/// <summary>A subject about which people talk with the server on their line, in and out of matches.</summary>
internal interface IHearing
{
    /// <summary>Adds all messages that are meant for this subject, and who hears them.</summary>
    void Listen(HearingTable table);
}

/// <summary>Who hears what people say on their line. Whatever isn't in here is for the match that they look for or play.</summary>
internal sealed class HearingTable
{
    private readonly Dictionary<string, Action<Speaker, string>> all = [];

    public void Add(IHearing subject) => subject.Listen(this);

    /// <param name="name">One of <see cref="MessageName"/>.</param>
    public void Add(string name, Action<Speaker, string> hear) => all.Add(name, hear);

    /// <summary>Adds a message that brings a record. Without one it says nothing.</summary>
    public void Add<T>(string name, Action<Speaker, T> hear) where T : class => Add(name, (speaker, text) =>
    {
        if (JSON.Deserialize<T>(text) is { } record) hear(speaker, record);
    });

    /// <returns>False if no subject waits for the message.</returns>
    public bool Tell(Session session, IClient client, Message message)
    {
        if (!all.TryGetValue(message.func, out var hear)) return false;
        if (message.idx is >= 0 and < GuestId.MostPeople) hear(new(session, client, message.idx), message.msg);
        return true;
    }
}

/// <summary>Who says something on their line.</summary>
/// <param name="client">The game in which they say it: they can have several open.</param>
/// <param name="channel">Which of the people at that machine speaks; 0 for whoever has signed in.</param>
internal readonly record struct Speaker(Session session, IClient client, int channel)
{
    public long person => session.person;

    /// <summary>The number of whoever speaks, which is another for each at that machine.</summary>
    public long id => GuestId.Of(person, channel);
}
