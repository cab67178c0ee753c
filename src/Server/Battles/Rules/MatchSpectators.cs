using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Rules;

/// <summary>The spectators of a match. They normally receive its commands with a delay, so that they can't help a player.</summary>
internal sealed class MatchSpectators(Matching.Result match, MatchMember[] members, MatchClock clock, MatchCommands commands)
{
    public const int MaxSpectators = 20;

    private readonly List<Spectator> spectators = [];
    private bool isClosed;

    public bool isEmpty => spectators.Count == 0;

    /// <summary>Sends the match to a client that wants to watch it, or the reason why it can't.</summary>
    public void Invite(long person, IClient client)
    {
        var error = isClosed ? SpectateJoinTO.Over : IsFullFor(person) ? SpectateJoinTO.Full : "";
        client.Send(new(MessageName.onSpectateJoin, JSON.Serialize(new SpectateJoinTO { roomId = $"{match.roomId}", error = error })));
        if (error == "") client.Send(new(MessageName.onReady, JSON.Serialize(match with { spectators = [new() { id = person }] })));
    }

    /// <param name="isTrusted">Whether all players know that this person watches, so that no delay is needed.</param>
    public void Enter(long person, IClient client, bool isTrusted)
    {
        if (isClosed || IsFullFor(person))
        {
            client.Send(MatchRules.matchIsOver);
            return;
        }
        Remove(earlier => earlier.person == person);
        spectators.Add(new(person, client, clock, isTrusted));
        Update();
        Report();
    }

    public void Leave(IClient client)
    {
        if (Remove(spectator => spectator.client == client)) Report();
    }

    /// <summary>Removes a spectator who has left the room of the match. Their client is told to stop watching.</summary>
    public void StopWatching(long person)
    {
        if (spectators.Find(spectator => spectator.person == person) is not { } leaving) return;
        Leave(leaving.client);
        leaving.client.Send(new(MessageName.onClose, JSON.Serialize(new SyncedTill())));
    }

    public void Update()
    {
        foreach (var spectator in spectators) spectator.Follow(commands);
    }

    public void Send(Message message)
    {
        foreach (var spectator in spectators) spectator.client.Send(message);
    }

    /// <summary>Called when the match is closed. Spectators are sent all remaining commands at once, since nothing is secret any more.</summary>
    public void Close()
    {
        isClosed = true;
        foreach (var spectator in spectators) spectator.SendEnd(commands);
        spectators.Clear();
    }

    private bool Remove(Predicate<Spectator> isMeant)
    {
        spectators.Find(isMeant)?.Leave();
        return spectators.RemoveAll(isMeant) > 0;
    }

    private bool IsFullFor(long person) => spectators.Count(spectator => spectator.person != person) >= MaxSpectators;

    /// <summary>Tells a member who has reconnected how many people watch.</summary>
    public void SendCount(MatchMember member)
    {
        if (spectators.Count > 0) member.Send(Count());
    }

    private void Report()
    {
        var count = Count();
        foreach (var member in members)
            if (member.isPerson) member.Send(count);
    }

    private Message Count() => new(MessageName.onSpectators, JSON.Serialize(new SpectatorsTO { count = spectators.Count }));
}
