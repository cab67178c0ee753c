using VL2.ServerApi;

namespace VL2.Online;

// Matches with other people: where they are played, and what became of them.
public sealed partial class NetworkManager
{
    public static void ChooseGameServer(ChooseGameServerTO match,
        Action<ResponseData<ChooseGameServerResponseTO>>? callback = null)
        => Call("v/game/choose", match, callback);

    public static void CanSpectateMatch(long roomId, Action<ResponseData<GameCheckResponseTO>>? callback = null)
        => Call("v/game/find", new CustomGameCheckTO { roomId = roomId }, callback);

    public static void CanJoinCustom(long roomId, string? customInvitedUserId,
        Action<ResponseData<GameCheckResponseTO>>? callback = null)
        => Call("v/game/like", new CustomGameCheckTO { roomId = roomId, customInvitedUserId = customInvitedUserId }, callback);

    public static void DeclineRoomRequest(long roomId, Action<ResponseData<ModelTO>>? callback = null)
        => Call("v/game/decline", new IdTO { id = roomId }, callback);

    public static void GetOpponentInfo(Action<ResponseData<OpponentInfoResponseTO>>? callback = null)
        => Call("v/match/getOpponentInfo", new ModelTO(), callback);

    public static void BuyRaiseBattleHero(Action<ResponseData<BuyRaiseBattleHeroResponseTO>>? callback = null)
        => Call("v/match/buyRaiseBattleHero", new BuyRaiseBattleHeroTO(), callback);

    public static void GetBattlesHistory(long userId, Action<ResponseData<HistoryListTO>>? callback = null)
        => Call("v/history/get", new IdTO { id = userId }, callback);

    public static void GetBattlesHistoryBest(Action<ResponseData<HistoryListTO>>? callback = null)
        => Call("v/history/getBest", null, callback);

    public static void GetBattleHistory(long matchId, Action<ResponseData<HistoryListTO.HistoryItem>>? callback = null)
        => Call("v/history/getById", new IdTO { id = matchId }, callback);

    /// <summary>All commands of a match.</summary>
    public static void GetReplayRPCs(long matchId, Action<ResponseData<GameHistoryTO>>? callback = null)
        => Call("v/history/game", new IdTO { id = matchId }, callback);
}
