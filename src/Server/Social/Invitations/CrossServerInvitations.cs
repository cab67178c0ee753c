using Server.Machines;

namespace Server.Social;

/// <summary>
/// Exchanges messages about invitations with other servers. An invitation waits at the server from which it was sent, but can be answered at another
/// one.
/// </summary>
internal sealed class CrossServerInvitations
{
    private readonly Invitations invitations;
    private readonly OtherServers otherServers;

    public CrossServerInvitations(Invitations invitations, OtherServers otherServers)
    {
        (this.invitations, this.otherServers) = (invitations, otherServers);
        otherServers.Answer<InvitationAccepted, bool>(yes => Task.FromResult(invitations.Accept(yes.person, yes.room)));
        otherServers.Subscribe<WentToRoom>((_, choice) => invitations.DeclineOthers(choice.person, choice.room));
        otherServers.Subscribe<InvitationDeclined>((_, no) => invitations.Decline(no.person, no.room));
        otherServers.Subscribe<AskedToPlay>((server, asked) =>
        {
            if (invitations.ResolveMutual(asked.from, asked.to, asked.room, asked.time) is { } earlier) Share(earlier, server);
        });
    }

    /// <inheritdoc cref="Invitations.Accept"/>
    public async Task<bool> Accept(long person, long room)
        => invitations.Accept(person, room) || await otherServers.Find(new InvitationAccepted(person, room)) != null;

    public void Decline(long person, long room)
    {
        invitations.Decline(person, room);
        otherServers.Send(new InvitationDeclined(person, room));
    }

    /// <summary>Tells other servers that a player has accepted an invitation, so that they decline the player's other invitations.</summary>
    public void OnAccepted(long person, long room) => otherServers.Send(new WentToRoom(person, room));

    /// <summary>Tells other servers of an invitation, since the invited player may have invited the sender from one of them.</summary>
    /// <param name="server">The server to tell; null for all.</param>
    public void Share(Invitation sent, int? server = null)
        => otherServers.Send(new AskedToPlay(sent.from.id, sent.to.id, sent.room, sent.time), server);

    private sealed record InvitationAccepted(long person, long room);

    private sealed record InvitationDeclined(long person, long room);

    private sealed record WentToRoom(long person, long room);

    private sealed record AskedToPlay(long from, long to, long room, long time);
}
