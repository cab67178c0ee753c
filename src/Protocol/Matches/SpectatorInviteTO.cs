/*
 * Invites one user to watch; like PartnerInviteTO, it doesn't derive from ModelTO.
 */
namespace VL2.ServerApi;

public sealed class SpectatorInviteTO
{
    public long userId;
}
