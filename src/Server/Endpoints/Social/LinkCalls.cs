using Server.People;
using Server.Social;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The links by which players invite their friends.</summary>
public static class LinkCalls
{
    /// <summary>The invitation link of a player. The client adds the server's public address, which the server itself doesn't know.</summary>
    public static DeepLinkGetLinkResponseTO Get(Turn turn, Visitor visitor, DeepLinkGetLinkTO request)
        => new() { link = $"velmora://invite/{Referrals.GetCode(turn, visitor, request.regenerate)}" };

    public static async Task<IdTO> Follow(Turn turn, Visitor visitor, InviteCodeTO request)
        => new() { id = await Referrals.Follow(turn, visitor, request.code ?? "") };

    public static DeepLinkRewardsResponseTO GetRewards(Turn turn)
    {
        var brought = turn.person.brought;
        var stay = brought.Count(friend => friend.stays);
        var shown = (from friend in brought
                     orderby friend.stays descending
                     let face = turn.server.faces.Find(friend.id)
                     where face is { hasLeft: false }
                     select (friend.stays, face)).ToArray();
        return new()
        {
            items = [.. turn.economy.company.honours.Select((honour, index) => new DeepLinkRewardsResponseTO.Reward
            {
                index = index,
                requiredCount = honour.friends,
                cargo = honour.trophy.Show(),
                isAvailable = stay >= honour.friends,
                isCollected = turn.HasTrophy(honour.trophy.id),
            })],
            invitedCount = stay,
            pendingCount = brought.Count - stay,
            stayingCount = shown.Count(friend => friend.stays),
            friends = [.. shown.Select(friend => turn.Describe(friend.face))],
        };
    }

    /// <summary>Gives a trophy for invited friends, which the player would also get automatically later.</summary>
    public static DropItemResponseListTO Take(Turn turn, DeepLinkCollectTO request)
    {
        var honour = turn.economy.company.honours.ElementAtOrDefault(request.index)
            ?? throw new Refusal(ErrorCode.NOT_FOUND, "There is no such reward");
        if (turn.HasTrophy(honour.trophy.id) || turn.person.brought.Count(friend => friend.stays) < honour.friends)
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "They have it already, or more friends have to stay");
        return new() { drops = [turn.Grant([honour.trophy])] };
    }
}
