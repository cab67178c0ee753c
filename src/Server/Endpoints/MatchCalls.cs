using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The way to matches with others.</summary>
public static class MatchCalls
{
    public static Task<ChooseGameServerResponseTO> FindLine(Turn turn, Visitor visitor) => turn.server.matches.ways.Find(turn.person.id, visitor);

    /// <summary>A match is the same for all only by the same rules, so others can't play here.</summary>
    public static Task<ChooseGameServerResponseTO> Choose(Turn turn, Visitor visitor, ChooseGameServerTO request)
    {
        if (!turn.server.matches.ways.Allow(request.exact)) turn.server.CheckRules(request.exact);
        Task.Run(turn.server.matches.Prepare); // it will be needed in a moment
        return turn.server.matches.ways.Find(turn.person.id, visitor, request.exact, request.group);
    }

    public static OpenRoomsTO GetOpenRooms(Turn turn) => new() { rooms = turn.server.matches.customRooms.DescribeOpen(turn.person.id) };

    public static async Task<ModelTO> BringMap(Turn turn, MapPackTO request)
    {
        await turn.server.matches.customRooms.BringMap(turn.person.id, request);
        return new();
    }

    /// <summary>Empty if nobody plays on such a map now.</summary>
    public static MapPackTO GetMap(Turn turn, MapPackTO request)
        => turn.server.records.packs?.Find(request.mark ?? "")?.pack is { } pack
            ? new() { mark = pack.mark, pack = Convert.ToBase64String(pack.ToBytes()) }
            : new();

    public static OpponentInfoResponseTO GetOpponent(Turn turn, OpponentInfoTO request)
        => turn.FindOpponent(turn.person.ChooseHero(request.heroId), request.conditions);

    public static BuyRaiseBattleHeroResponseTO RaiseHero(Turn turn, BuyRaiseBattleHeroTO request)
        => new() { newHeroLevel = turn.Raise(turn.GetHero(request.heroId)) };

    /// <summary>An invitation into a room. The way there is the open line.</summary>
    public static GameCheckResponseTO Accept(Turn turn, CustomGameCheckTO request)
        => new() { isLike = turn.server.matches.invitations.Accept(turn.person.id, request.roomId) };

    public static void Decline(Turn turn, IdTO request) => turn.server.matches.invitations.Decline(turn.person.id, request.id);
}
