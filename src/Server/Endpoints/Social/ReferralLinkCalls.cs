using Server.People;
using Server.Social;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The links by which players invite their friends.</summary>
public static class ReferralLinkCalls
{
    /// <summary>The invitation link of a player. The client adds the server's public address, which the server itself doesn't know.</summary>
    public static DeepLinkGetLinkResponseTO Get(CallContext context, CallOrigin callOrigin, DeepLinkGetLinkTO request)
        => new() { link = $"velmora://invite/{Referrals.GetCode(context, callOrigin, request.regenerate)}" };

    public static async Task<IdTO> Follow(CallContext context, CallOrigin callOrigin, InviteCodeTO request)
        => new() { id = await Referrals.Follow(context, callOrigin, request.code ?? "") };

    public static DeepLinkRewardsResponseTO GetRewards(CallContext context)
    {
        var brought = context.person.brought;
        var stay = brought.Count(friend => friend.stays);
        var shown = (from friend in brought
                     orderby friend.stays descending
                     let face = context.server.playerSummaries.Find(friend.id)
                     where face is { hasLeft: false }
                     select (friend.stays, face)).ToArray();
        return new()
        {
            items = [.. context.economy.company.honours.Select((honour, index) => new DeepLinkRewardsResponseTO.Reward
            {
                index = index,
                requiredCount = honour.friends,
                cargo = honour.trophy.Show(),
                isAvailable = stay >= honour.friends,
                isCollected = context.HasTrophy(honour.trophy.id),
            })],
            invitedCount = stay,
            pendingCount = brought.Count - stay,
            stayingCount = shown.Count(friend => friend.stays),
            friends = [.. shown.Select(friend => context.Describe(friend.face))],
        };
    }

    /// <summary>Gives a trophy for invited friends, which the player would also get automatically later.</summary>
    public static DropItemResponseListTO Take(CallContext context, DeepLinkCollectTO request)
    {
        var honour = context.economy.company.honours.ElementAtOrDefault(request.index)
            ?? throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such reward");
        if (context.HasTrophy(honour.trophy.id) || context.person.brought.Count(friend => friend.stays) < honour.friends)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "They have it already, or more friends have to stay");
        return new() { drops = [context.Grant([honour.trophy])] };
    }
}
