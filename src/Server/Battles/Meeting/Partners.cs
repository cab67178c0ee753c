using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Meeting;

/// <summary>
/// Lets people with older games ask a friend into their team. Whoever says yes looks for a match at once, as the other does then, and there the two
/// find each other. All others meet in a room of two before.
/// </summary>
internal sealed class Partners(MatchServer server, TimeProvider time) : IHearing
{
    private readonly LatestWishes wishes = new(time, perSecond: 1, atOnce: 5);

    /// <summary>A queue of its own, so that no order of a match waits for it.</summary>
    private readonly ActionQueue queue = new();

    public void Listen(HearingTable table) => table.Add<PartnerInviteTO>(MessageName.InvitePartner, (speaker, wish)
        => wishes.Do(speaker.person, () => queue.DoBeside(() => Invite(speaker.person, wish.userId))));

    /// <param name="friend">Whom the person asks; 0 for nobody any more.</param>
    private void Invite(long person, long friend)
    {
        var team = -person; // no room has such a number
        server.invitations.Withdraw(team);
        if (friend != 0) server.invitations.Send(person, friend, new(team, BattleType.Unranked2x2));
    }
}
