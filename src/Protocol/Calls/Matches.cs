namespace VL2.ServerApi;

public static partial class Calls
{
    /// <summary>Matches: their servers, rooms, invitations and history.</summary>
    public static class Matches
    {
        /// <summary>Returns the match server to which the client keeps a connection, even while the player isn't in a match.</summary>
        public static readonly Call<ModelTO, ChooseGameServerResponseTO> FindMatchServer = new("v/game/line") { changesNobody = true };

        public static readonly Call<ChooseGameServerTO, ChooseGameServerResponseTO> ChooseServer = new("v/game/choose") { changesNobody = true };
        public static readonly Call<FindRoomsTO, OpenRoomsTO> GetOpenRooms = new("v/game/rooms") { isReadOnly = true, isShortLived = true };

        /// <summary>Uploads a player's own map for the room that they host.</summary>
        public static readonly Call<MapPackTO, ModelTO> UploadMap = new("v/game/bringMap") { changesNobody = true, maxRequestSize = 3 << 20 };

        /// <summary>Downloads a map that another player has made, as long as a room or a match uses it.</summary>
        public static readonly Call<MapPackTO, MapPackTO> GetMap = new("v/game/getMap") { isReadOnly = true, isShortLived = true };

        /// <summary>Accepts an invitation to watch. Returns whether it is still valid.</summary>
        public static readonly Call<CustomGameCheckTO, GameCheckResponseTO> Find = new("v/game/find");

        /// <summary>Accepts an invitation to play. Returns whether it is still valid.</summary>
        public static readonly Call<CustomGameCheckTO, GameCheckResponseTO> Join = new("v/game/like");

        /// <summary>Declines the player's invitations to the room with the given id.</summary>
        public static readonly Call<IdTO, ModelTO> Decline = new("v/game/decline") { changesNobody = true };
        public static readonly Call<OpponentInfoTO, OpponentInfoResponseTO> GetOpponentStrength =
            new("v/match/getOpponentInfo") { isReadOnly = true, isShortLived = true };
        public static readonly Call<BuyRaiseBattleHeroTO, BuyRaiseBattleHeroResponseTO> BorrowLevels = new("v/match/buyRaiseBattleHero");
        public static readonly Call<IdTO, HistoryListTO> GetHistory = new("v/history/get") { isReadOnly = true };

        /// <summary>The matches of the last week in which the highest ratings were beaten.</summary>
        public static readonly Call<ModelTO, HistoryListTO> GetBestMatches = new("v/history/getBest") { isReadOnly = true };

        public static readonly Call<IdTO, HistoryListTO.HistoryItem> GetMatch = new("v/history/getById") { isReadOnly = true };
        public static readonly Call<IdTO, GameHistoryTO> GetCommands = new("v/history/game") { isReadOnly = true };
    }
}
