using Server.Battles.Meeting;
using Server.Battles.Rules;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles;

/// <summary>One person at the match server, as long as that runs: they look for a match, are in one, or have been here before.</summary>
internal sealed class Session(MatchServer server, long person)
{
    private readonly Lock access = new();
    private volatile IClient? client;
    private volatile Seat? seat;
    private int lastMap;

    public readonly long person = person;

    public bool isPlaying => seat != null;

    /// <summary>A client has said that it is theirs. An older one is sent away.</summary>
    public void Enter(IClient newcomer)
    {
        IClient? earlier;
        newcomer.Send(new(MessageName.Connected));
        lock (access)
        {
            client?.Send(new(MessageName.Disconnected));
            (earlier, client) = (client, newcomer);
            seat?.room.Enter(seat.member, newcomer);
        }
        earlier?.Close();
        server.lobby.Leave(this); // what an earlier client was looking for
    }

    public void Receive(IClient from, Message message)
    {
        if (from != client) return;
        if (message.func == MessageName.Match) Search(message);
        else if (seat is { } place) place.room.Receive(place.member, message);
        else if (message.func == MessageName.Ready) server.lobby.OnReady(this);
        else if (message.func == MessageName.Ping) server.Answer(from, message);
        else if (message.func == MessageName.MatchReconnect) from.Send(MatchRules.noWayBack);
    }

    /// <summary>The line of this client is lost.</summary>
    public void OnLost(IClient lost)
    {
        lock (access)
        {
            if (client != lost) return;
            client = null;
        }
        if (seat is { } place) place.room.OnLost(place.member, lost);
        else server.lobby.Leave(this);
    }

    /// <summary>If their client is there.</summary>
    public void Send(Message message) => client?.Send(message);

    /// <summary>Somebody has gone whom the person was about to meet. The search goes on.</summary>
    public void SearchOn() => Send(new(MessageName.onUpdate, JSON.Serialize(new Matching.Result())));

    /// <summary>Whom the person will meet.</summary>
    public void Tell(Matching.Result match)
    {
        Send(new(MessageName.onUpdate, JSON.Serialize(match)));
        Send(new(MessageName.onReadyToCountdown));
    }

    public void Sit(Room room, Member member)
    {
        var place = new Seat(room, member);
        lock (access)
        {
            (seat, lastMap) = (place, room.match.mapId);
            if (client != null) room.Enter(member, client);
        }
        room.ended.ContinueWith(_ => Stand(place), TaskScheduler.Default);
    }

    public void SendAway()
    {
        if (client is not { } present) return;
        present.Send(new(MessageName.Disconnected));
        present.Close();
    }

    private void Search(Message message)
    {
        if (seat is { } place)
        {
            Stand(place);
            place.room.Leave(place.member);
        }
        if (JSON.Deserialize<Matching.Parameters>(message.msg) is { } parameters && server.Describe(person, parameters) is { } seeker)
            server.lobby.Search(this, seeker with { lastMap = lastMap });
        else SendAway();
    }

    private void Stand(Seat place) => Interlocked.CompareExchange(ref seat, null, place);

    private sealed record Seat(Room room, Member member);
}
