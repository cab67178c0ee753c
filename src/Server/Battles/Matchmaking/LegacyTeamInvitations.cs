using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Matchmaking;

/// <summary>Lets players with older clients invite a friend into their team. Newer clients use a room for two instead.</summary>
internal sealed class LegacyTeamInvitations(MatchServer server, TimeProvider time) : IMessageHandler
{
    private readonly RequestDebouncer debouncer = new(time, perSecond: 1, atOnce: 5);

    /// <summary>Handles invitations on another thread, so that commands of matches don't wait for them.</summary>
    private readonly ActionQueue queue = new();

    public void Listen(MessageHandlerTable table) => table.Add<PartnerInviteTO>(MessageName.InvitePartner, (sender, request)
        => debouncer.Do(sender.person, () => queue.DoInBackground(() => Invite(sender.person, request.userId))));

    /// <param name="friend">The friend to invite; 0 to withdraw the invitation.</param>
    private void Invite(long person, long friend)
    {
        var team = -person; // serves as the room number of the invitation, and no real room has a negative one
        server.invitations.Withdraw(team);
        if (friend != 0) server.invitations.Send(person, friend, new(team, BattleType.Unranked2x2));
    }
}
