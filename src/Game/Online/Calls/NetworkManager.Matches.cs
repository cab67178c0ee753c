using VL2.Database;
using VL2.Packs;
using VL2.ServerApi;

namespace VL2.Online;

// Calls about online matches, the rooms for them, and their replays.
public sealed partial class NetworkManager
{
    public static void FindMatchServer(Action<ResponseData<ChooseGameServerResponseTO>>? callback = null)
        => Call(Calls.Matches.FindMatchServer, callback);

    public static void ChooseGameServer(ChooseGameServerTO match,
        Action<ResponseData<ChooseGameServerResponseTO>>? callback = null)
        => Call(Calls.Matches.ChooseServer, match, callback);

    public static void CanSpectateMatch(long roomId, Action<ResponseData<GameCheckResponseTO>>? callback = null)
        => Call(Calls.Matches.Find, new CustomGameCheckTO { roomId = roomId }, callback);

    public static void CanJoinCustom(long roomId, Action<ResponseData<GameCheckResponseTO>>? callback = null)
        => Call(Calls.Matches.Join, new CustomGameCheckTO { roomId = roomId }, callback);

    public static void DeclineRoomRequest(long roomId, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Matches.Decline, new IdTO { id = roomId }, callback);

    /// <summary>
    /// Requests the level of the computer players whom the hero would meet, and the price to raise the hero's own level for the battle.
    /// </summary>
    public static void GetOpponentInfo(int heroId, int conditions, Action<ResponseData<OpponentInfoResponseTO>>? callback = null)
        => Call(Calls.Matches.GetOpponentStrength, new OpponentInfoTO { heroId = heroId, conditions = conditions }, callback);

    public static void BuyRaiseBattleHero(int heroId, Action<ResponseData<BuyRaiseBattleHeroResponseTO>>? callback = null)
        => Call(Calls.Matches.BorrowLevels, new BuyRaiseBattleHeroTO { heroId = heroId }, callback);

    public static void GetOpenRooms(Action<ResponseData<OpenRoomsTO>>? callback = null)
        => Call(Calls.Matches.GetOpenRooms, new FindRoomsTO { exact = RulesHash.Current }, callback);

    /// <summary>Uploads one of the player's own maps, and chooses it for the room. Only the host can do this.</summary>
    public static void UploadMap(MapPack map, int mode, int winMode, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Matches.UploadMap, new MapPackTO { pack = Convert.ToBase64String(map.ToBytes()), mode = mode, winMode = winMode }, callback);

    public static void GetMap(string mark, Action<ResponseData<MapPackTO>>? callback = null)
        => Call(Calls.Matches.GetMap, new MapPackTO { mark = mark }, callback);

    public static void GetBattlesHistory(long userId, Action<ResponseData<HistoryListTO>>? callback = null)
        => Call(Calls.Matches.GetHistory, new IdTO { id = userId }, callback);

    public static void GetBattlesHistoryBest(Action<ResponseData<HistoryListTO>>? callback = null) => Call(Calls.Matches.GetBestMatches, callback);

    public static void GetBattleHistory(long matchId, Action<ResponseData<HistoryListTO.HistoryItem>>? callback = null)
        => Call(Calls.Matches.GetMatch, new IdTO { id = matchId }, callback);

    /// <summary>Requests the commands of a match, and the other data that its replay needs.</summary>
    public static void GetReplayRPCs(long matchId, Action<ResponseData<GameHistoryTO>>? callback = null)
        => Call(Calls.Matches.GetCommands, new IdTO { id = matchId }, callback);
}
