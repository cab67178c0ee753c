/*
 * Carries a player's answer to the server where the invitation waits: the constructor registers
 * handlers for answers from neighbours, while Accept and Decline try this server first and then
 * pass the answer on.
 */
using Server.Machines;

namespace Server.Social;

/// <summary>What people say to their invitations. These wait at the servers from which they have come, and the answer can reach any other.</summary>
internal sealed class InvitationAnswers
{
    private readonly Invitations invitations;
    private readonly Neighbours neighbours;

    public InvitationAnswers(Invitations invitations, Neighbours neighbours)
    {
        (this.invitations, this.neighbours) = (invitations, neighbours);
        neighbours.Answer<InvitationAccepted, bool>(yes => Task.FromResult(invitations.Accept(yes.person, yes.room)));
        neighbours.Hear<WentToRoom>((_, choice) => invitations.DeclineOthers(choice.person, choice.room));
        neighbours.Hear<InvitationDeclined>((_, no) => invitations.Decline(no.person, no.room));
    }

    /// <inheritdoc cref="Invitations.Accept"/>
    public async Task<bool> Accept(long person, long room)
    {
        // Neighbours are asked only if no open invitation to this room waits here.
        if (!invitations.Accept(person, room) && await neighbours.Find(new InvitationAccepted(person, room)) == null) return false;
        // Matters when a neighbour held the accepted invitation: this server's others are still
        // open then.
        invitations.DeclineOthers(person, room);
        neighbours.Tell(new WentToRoom(person, room));
        return true;
    }

    public void Decline(long person, long room)
    {
        invitations.Decline(person, room);
        // Sent regardless, because the call above doesn't tell whether it found an invitation
        // here.
        neighbours.Tell(new InvitationDeclined(person, room));
    }

    private sealed record InvitationAccepted(long person, long room);

    private sealed record InvitationDeclined(long person, long room);

    private sealed record WentToRoom(long person, long room);
}
