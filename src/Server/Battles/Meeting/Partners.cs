using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Meeting;

/// <summary>Lets people ask a friend into their team. Whoever says yes looks for a match at once, as the other does then, and there the two find each other.</summary>
internal sealed class Partners(MatchServer server) : IHearing
{
    public void Listen(HearingTable table) => table.Add<PartnerInviteTO>(MessageName.InvitePartner, (speaker, wish) =>
    {
        var team = -speaker.person; // no room has such a number
        server.invitations.Withdraw(team);
        if (wish.userId != 0) server.invitations.Send(speaker.person, wish.userId, new(team, BattleType.Unranked2x2));
    });
}
