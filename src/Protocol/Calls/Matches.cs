namespace VL2.ServerApi;

public static partial class Calls
{
    /// <summary>Matches with other people: where they are played, and what became of them.</summary>
    public static class Matches
    {
        /// <summary>Where the game can keep its line open, whether or not its player wants a match.</summary>
        public static readonly Call<ModelTO, ChooseGameServerResponseTO> FindLine = new("v/game/line") { changesNobody = true };

        public static readonly Call<ChooseGameServerTO, ChooseGameServerResponseTO> ChooseServer = new("v/game/choose") { changesNobody = true };
        public static readonly Call<FindRoomsTO, OpenRoomsTO> GetOpenRooms = new("v/game/rooms") { onlyReads = true, isPassing = true };

        /// <summary>The host of a room wants to play there on a map of their own.</summary>
        public static readonly Call<MapPackTO, ModelTO> BringMap = new("v/game/bringMap") { changesNobody = true, longestText = 3 << 20 };

        /// <summary>Asks for such a map, on which people play at this moment.</summary>
        public static readonly Call<MapPackTO, MapPackTO> GetMap = new("v/game/getMap") { onlyReads = true, isPassing = true };

        /// <summary>Says yes to an invitation to watch, and hears whether it still stands.</summary>
        public static readonly Call<CustomGameCheckTO, GameCheckResponseTO> Find = new("v/game/find");

        /// <summary>Says yes to an invitation to play, and hears whether it still stands.</summary>
        public static readonly Call<CustomGameCheckTO, GameCheckResponseTO> Join = new("v/game/like");

        /// <summary>Says no to an invitation into this room.</summary>
        public static readonly Call<IdTO, ModelTO> Decline = new("v/game/decline") { changesNobody = true };
        public static readonly Call<OpponentInfoTO, OpponentInfoResponseTO> GetOpponent =
            new("v/match/getOpponentInfo") { onlyReads = true, isPassing = true };
        public static readonly Call<BuyRaiseBattleHeroTO, BuyRaiseBattleHeroResponseTO> RaiseHero = new("v/match/buyRaiseBattleHero");
        public static readonly Call<IdTO, HistoryListTO> GetHistory = new("v/history/get") { onlyReads = true };

        /// <summary>The matches of the last week in which the highest ratings were beaten.</summary>
        public static readonly Call<ModelTO, HistoryListTO> GetBest = new("v/history/getBest") { onlyReads = true };

        public static readonly Call<IdTO, HistoryListTO.HistoryItem> GetOne = new("v/history/getById") { onlyReads = true };
        public static readonly Call<IdTO, GameHistoryTO> GetCommands = new("v/history/game") { onlyReads = true };
    }
}
